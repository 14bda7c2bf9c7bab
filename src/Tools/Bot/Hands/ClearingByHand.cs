using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Clears things with the finger: one tap shows the price, the next one pays it.</summary>
public sealed class ClearingByHand(PlayerHands game)
{
    private const int MostCandidates = 1000;
    private const float LongestWorkSeconds = 60;

    private readonly HashSet<MapItem> _hidden = [];
    private Vector2I _place;

    /// <summary>There is something, but the player can't pay for it.</summary>
    public bool LacksEnergy { get; private set; }

    /// <summary>Clears what stands nearest to the last thing, of all that can be cleared now. False: nothing could be.</summary>
    public async ValueTask<bool> TryNearest() => await TryNearest(_place, _ => true, isChoosy: false);

    /// <summary>The same among those that are wanted.</summary>
    public async ValueTask<bool> TryNearest(Predicate<MapItem> wanted) => await TryNearest(_place, wanted, isChoosy: false);

    /// <summary>What stands there or in the way there, and nothing else if that is too dear just now.</summary>
    public async ValueTask<bool> TryWayTo(Vector2I place)
    {
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        var way =
            game.Get<IRevealPathSearcher>().FindPath(place).Path.Append(place).Select(items.GetMapItemAtCell).OfType<MapItem>().ToHashSet();
        return await TryNearest(place, way.Contains, isChoosy: true)
            || (!LacksEnergy && await TryNearest(place, _ => true, isChoosy: true));
    }

    public bool CanFind(Predicate<MapItem> wanted) => game.Get<ClearableItems>().GetRandomInteractableItems(MostCandidates).Exists(wanted);

    private async ValueTask<bool> TryNearest(Vector2I place, Predicate<MapItem> wanted, bool isChoosy)
    {
        var checker = game.Get<IMapItemRequirementChecker>();
        var reachable = game.Get<ClearableItems>().GetRandomInteractableItems(MostCandidates)
            .Where(item => !_hidden.Contains(item) && wanted(item) && checker.IsInventoryItemRequirementReady(item.Definition))
            .OrderBy(item => Distance(item.Definition.Rect.Position, place)).ThenBy(item => item.Definition.Id, StringComparer.Ordinal)
                .ToList();
        // Asked anew before each: the one before may have taken the last energy without going away.
        var payable = (isChoosy ? reachable.Take(1) : reachable).Where(item => checker.IsRequirementReady(item.Definition));
        var isCleared = await payable.TryAny(Clear);
        var canPay = isCleared || payable.Any();
        LacksEnergy = !canPay && reachable.Count > 0;
        if (isCleared || !canPay) _hidden.Clear(); // what stood in front may have gone, or a window
        return isCleared;
    }

    private static int Distance(Vector2I a, Vector2I b) => Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y);

    private async ValueTask<bool> Clear(MapItem item)
    {
        if (IsWindowOpen) return false;
        var definition = item.Definition;
        if (await game.LookFor(item) == null)
        {
            _hidden.Add(item);
            return false;
        }

        for (var taps = 0; taps < 3 && Stands(definition) && game.Get<IMapItemRemoveManager>().IsQueueEmpty(); taps++)
        {
            var place = KeenEye.FindVisiblePart(item) ?? KeenEye.MiddleOf(item);
            if (EventSystem.TopUiAt(place) != null) await game.Press(Key.Escape); // a drawer that some tap has opened
            await game.Tap(place);
            await game.Frames(20);
            if (game.IsShown(nameof(LastGoodbyePopup))) await game.TapIn(nameof(LastGoodbyePopup), "LeaveButton"); // it has seen enough
        }

        if (IsWindowOpen) _hidden.Add(item); // something else has taken the tap
        for (var waited = 0; waited < LongestWorkSeconds && !game.Get<IMapItemRemoveManager>().IsQueueEmpty(); waited++)
            await game.Seconds(1);
        if (Stands(definition)) return false;
        _place = definition.Rect.Position;
        return true;
    }

    private bool IsWindowOpen => game.Get<PopupManager>().IsAnyPopupOpen();

    private bool Stands(MapItemDefinition definition) =>
        game.Get<MapLoadManager>().GetActiveMap()?.MapItemsController.Find(definition) != null;
}
