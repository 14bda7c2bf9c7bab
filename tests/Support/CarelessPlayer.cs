using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support;

/// <summary>Taps, drags and zooms without a plan, the same way for the same seed. The game must bear it.</summary>
public sealed class CarelessPlayer(TestGame game, int seed)
{
    private const int EnergyAtHand = 60;
    private readonly Random _random = new(seed);
    private readonly OpenWindows _windows = new(new TestHands(game));

    /// <summary>How often they did something.</summary>
    public int Deeds { get; private set; }

    /// <summary>Items that have gone from the island.</summary>
    public int Cleared { get; private set; }

    /// <summary>Plays until so much time of the game has gone by, or something goes wrong.</summary>
    public void Play(double seconds)
    {
        void Count(MapItemRemoveProcessEndedSignal signal) => Cleared += signal.IsCompletelyRemoved ? 1 : 0;
        game.Get<SignalBus>().Subscribe<MapItemRemoveProcessEndedSignal>(Count);
        for (var end = Time.RealNow + seconds; Time.RealNow < end && !game.Errors.Any(); Deeds++)
        {
            if (Deeds % 50 == 0) game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, EnergyAtHand);
            if (_windows.CloseOne().Now()) game.Frames(30); // nobody answers a window that is just closing
            else DoSomething();
            game.Frames(_random.Next(40));
        }

        game.Get<SignalBus>().Unsubscribe<MapItemRemoveProcessEndedSignal>(Count);
    }

    /// <summary>
    /// What is wrong once everybody has had time to finish: errors, locks that nobody released, items that nobody can clear.
    /// </summary>
    /// <param name="clearings">So many items they still clear to see that it is possible.</param>
    public IEnumerable<string> FindFaults(int clearings)
    {
        CloseWindows();
        game.Seconds(60);
        CloseWindows();
        for (var i = 0; i < clearings && FindClearable() is { } item; i++)
        {
            if (!TryClear(item)) yield return $"{item} can't be cleared";
        }

        CloseWindows(); // what was cleared may have led the story on

        // A lesson locks what it doesn't need, until the player does what it points at.
        if (!game.Get<ITutorialManager>().IsAnyTutorialActive())
            foreach (var held in FindLocks()) yield return held;
        foreach (var error in game.Errors) yield return error;
    }

    private void DoSomething()
    {
        var place = AnyPlace();
        switch (_random.Next(10))
        {
            case < 4:
                TapItem();
                break;
            case < 5:
                TapPrice();
                break;
            case < 7:
                if (EventSystem.TopUiAt(place) == null) game.Loop.Finger.Tap(place);
                break;
            case < 9:
                if (EventSystem.TopUiAt(place) == null) game.Loop.Finger.Drag(place, AnyPlace(), 0.1f + (_random.NextSingle() * 0.6f));
                break;
            default:
                game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, _random.Next(-3, 4)), place));
                break;
        }
    }

    /// <summary>
    /// Most people aim, and look for something to do when there is nothing left here. Twice, because the second tap clears.
    /// </summary>
    private void TapItem()
    {
        var items = _random.Next(4) > 0
            ? game.Get<ClearableItems>().GetRandomInteractableItems(int.MaxValue)
            : game.Get<MapLoadManager>().GetActiveMap()?.MapItemsController.GetAllMapItems() ?? [];
        if (items.Count == 0) return;
        var seen = items.FindAll(item => new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(KeenEye.MiddleOf(item)));
        if (seen.Count == 0)
        {
            game.Get<CameraController>()
                .SetPositionAndZoom(items[_random.Next(items.Count)].Definition.Rect.Position, _random.NextSingle());
            return;
        }

        var place = KeenEye.MiddleOf(seen[_random.Next(seen.Count)]);
        for (var taps = _random.Next(1, 3); taps > 0; taps--)
        {
            if (EventSystem.TopUiAt(place) == null) game.Loop.Finger.Tap(place);
            game.Frames(_random.Next(20));
        }
    }

    private void TapPrice()
    {
        var area = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()
            ?.Transform.Children.FirstOrDefault(child => child.Object.ActiveInHierarchy);
        if (area is RectTransform price) game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(price));
    }

    private Vector2 AnyPlace() => new Vector2(_random.NextSingle(), _random.NextSingle()) * Screen.Size;

    private void CloseWindows()
    {
        for (var i = 0; i < 200 && _windows.CloseOne().Now(); i++) game.Seconds(1);
    }

    /// <summary>No chest that asks for a film, and no basket from which the player has to choose.</summary>
    private MapItem? FindClearable() => game.Get<ClearableItems>().GetRandomInteractableItems(100)
        .Find(item => game.Get<IMapItemRequirementChecker>().IsRequirementReady(item.Definition)
            && !item.Definition.ItemType.IsRewardedChest() && !item.Definition.ItemType.IsSelectableRewardItem());

    private bool TryClear(MapItem item)
    {
        var removals = game.Get<IMapItemRemoveManager>();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1000);
        removals.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true);
        for (var i = 0; i < 60 && !removals.IsQueueEmpty(); i++) game.Seconds(1);
        game.Seconds(1);
        return removals.IsQueueEmpty() && (!item.Definition.IsDestroyable || !item.Object.ActiveInHierarchy);
    }

    private IEnumerable<string> FindLocks()
    {
        var map = game.Get<IMapInteractionManager>();
        if (!game.Get<IMapItemRemoveManager>().IsQueueEmpty()) yield return "Somebody still clears something";
        foreach (var item in map.GetMapItemInteractionsLockBin().Locks) yield return $"{item} is still locked";
        foreach (var name in map.GetAllMapItemInteractionsLockBin().Locks) yield return $"\"{name}\" still locks all items";
        foreach (var name in map.GetOtherInteractionsLockBin().Locks) yield return $"\"{name}\" still locks the ground";
        foreach (var name in Contexts.Of(SceneNames.Main).TryResolve<ICutscenePlayQueue>()?.PlayLockBin.Locks ?? [])
            yield return $"\"{name}\" still locks the story";
    }
}
