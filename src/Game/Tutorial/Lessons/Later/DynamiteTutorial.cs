/*
 * Teaches the player to blast the rocks of the first expedition island. CanActivate waits until
 * they have made some progress or lack the energy for a rock in reach; Begin then gives a stick to
 * whoever has none and listens to the placing window. Next leads from the energy area through the
 * rest or bank window to the confirm button, while Place moves the stick to where it clears the
 * most rocks. Once it is confirmed, _dynamiteUsed keeps Next silent until the lesson ends.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.PowerUps.Popup;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>Somebody has toiled at the rocks that bar the way: dynamite lies ready, and the first stick is a gift.</summary>
public sealed class DynamiteTutorial() : GuidedLesson(nameof(DynamiteTutorial), DynamiteLock.UnlockQuest)
{
    private const string Island = MapTypeHelper.FirstExpeditionIndex;
    private const int Dynamite = PowerUpType.DynamiteMedium;
    /// <summary>
    /// Cells searched to each side of a rock: 3 makes a square of 7 by 7, so 49 cells.
    /// </summary>
    private const int Span = 3;
    private const string GiftPrefix = "Gift";
    private const string Gift = "Dynamite";
    private const string TRANSLATION_KEY_HUD_TAP = "tutorial.step.dynamite.energyshop.tap";
    private const string TRANSLATION_KEY_HUD_USE = "tutorial.step.dynamite.use";
    private const string TRANSLATION_KEY_CONFIRM = "tutorial.step.dynamite.confirm";

    [Inject] private readonly IPowerUpManager _powerUpManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly EnergyArea _energyArea = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;

    /// <summary>
    /// Without it, Next would send the player for another stick while rocks are still standing
    /// after the confirmation.
    /// </summary>
    private bool _dynamiteUsed;

    /// <summary>
    /// Makes the base class wait for SecondsOfQuiet, which stays at its default of 3, before the
    /// lesson begins.
    /// </summary>
    public override bool ComesWhenQuiet => true;

    /// <summary>
    /// Whoever has no stick can begin only while the gift is still to be had, since Begin must
    /// supply one. The energy area must be in view because the first step presses it. The base call
    /// also notes the player's hesitation, and it does so even when HasTried then says no.
    /// </summary>
    public override bool CanActivate() =>
        !_powerUpManager.HasBlasted && (HasDynamite || !IsGiftGiven) && _energyArea.IsCompletelyShown() && base.CanActivate() && HasTried;

    protected override Prompt? Next()
    {
        if (Quest == null || _dynamiteUsed || Maps.GetActiveMapIndex() != Island) return null;
        if (Window<PowerUpPopup>() is { } placing)
        {
            return placing.DragItem is { IsDragged: false, IsOfUse: true }
                ? Say(Prompt.Press(placing.ConfirmButton), TRANSLATION_KEY_CONFIRM)
                : Prompt.Wait(placing); // until it lies where something would go
        }

        // This window and the bank both offer dynamite, so either way in is followed. Without a
        // row for this kind there is nothing to press, and the result is null.
        if (Window<RestPopup>() is { } rest)
            return rest.FindRow(Dynamites.PictureOf(Dynamite)) is { } row ? Say(Prompt.Press(row).Lit(), TRANSLATION_KEY_HUD_USE) : null;
        if (Window<BankPopup>() is { } bank)
        {
            // The bank's items must stand in the same order as Dynamites.Kinds, because the
            // position in one list is used in the other. This kind must be among them, or IndexOf
            // would give -1.
            var offer = bank.EnergyArea.DynamiteItems[Dynamites.Kinds.ToList().IndexOf(Dynamite)];
            return offer.UseButton.Object.ActiveInHierarchy ? Say(Prompt.Press(offer.UseButton).Lit(offer), TRANSLATION_KEY_HUD_USE) : null;
        }

        // Any stops at the first place that serves, which spares the rest of the long search.
        // Without such a place nobody is sent for dynamite.
        return FindPlaces(Dynamite).Any() ? Say(Prompt.Press(_energyArea.Button).Lit(_energyArea), TRANSLATION_KEY_HUD_TAP) : null;
    }

    protected override void Begin()
    {
        base.Begin();
        // The gift is marked as given only if the exchange succeeds, so a failed one can be tried
        // again. A player who already has a stick gets none, and the gift stays open.
        if (!HasDynamite && _exchangeManagerWrapper.ProcessAtomic(
            [new(ExchangeType.PowerUp, Dynamite, 1)], LogConstants.POWERUP_USE_TUTORIAL, 0)) _unlockManager.SetUnlocked(GiftPrefix, Gift);
        if (Items.FirstOrDefault(IsRock) is { } rock) PlaceSignpost(rock); // they may not have met them yet
        Listen<PowerUpPopupShownSignal>(Place);
        Listen<PowerUpConfirmedSignal>(() => _dynamiteUsed = true);
    }

    protected override void OnEnded()
    {
        base.OnEnded();
        _dynamiteUsed = false; // the fuse may have gone out
    }

    /// <summary>Whoever has it in their hand finds a place themselves.</summary>
    private void Place()
    {
        // The search is for the kind in the window, which needn't be the medium one. ToList runs
        // it once, though the result is read twice.
        if (Window<PowerUpPopup>() is not { DragItem: { IsDragged: false } dynamite } window
            || FindPlaces(window.Data.PowerUpType).ToList() is not { Count: > 0 } places) return;
        // FindPlaces leaves out cells that clear nothing, so the winner takes at least one rock.
        // Of counts 2, 5 and 5, the first 5 wins.
        var cell = places.MaxBy(place => place.Rocks).Cell;
        window.DragHint.SetActive(false);
        dynamite.SetPosition(cell);
        dynamite.Object.GetBelow<FadingHint>()?.Fade(); // it lies well here: one hand is enough
        CameraController.CameraPositionController.MoveToCell(cell, 1, null);
    }

    private bool HasDynamite => _inventoryManager.GetValue(ExchangeType.PowerUp, Dynamite) > 0;

    /// <summary>Once in a player's life, however often the game is closed before the last rock is gone.</summary>
    private bool IsGiftGiven => _unlockManager.IsUnlocked(GiftPrefix, Gift);

    /// <summary>By hand, or they stand in front of them without the strength for it.</summary>
    private bool HasTried => Quest?.GetFirstUnfinishedTaskModel() is { Progress: > 0 }
        || Items.Any(item => IsRock(item) && IsInReach(item)
            && _mapItemRemoveManager.GetRequiredEnergy(item.Definition) > _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Energy));

    /// <summary>Where somebody gets to light it, and how many rocks would go. Each place takes a long search.</summary>
    private IEnumerable<(Vector2I Cell, int Rocks)> FindPlaces(int dynamite)
    {
        // The search is centred on the first rock in the item list, not on the one nearest to the
        // player.
        if (Items.FirstOrDefault(IsRock) is not { } rock) return [];
        var (middle, reach) = (rock.Definition.Rect.Position, _powerUpManager.GetGridSize(dynamite));
        var span = Enumerable.Range(-Span, (2 * Span) + 1).ToList();
        // With that rock at (10, 4), x runs from 7 to 13 and y from 1 to 7. Nothing is looked up
        // until a caller reads the result, and cells that can't be reached are dropped before
        // their rocks are counted.
        return span.SelectMany(x => span.Select(y => new Vector2I(middle.X + x, middle.Y + y)))
            .Where(cell => _powerUpManager.IsPositionSelfReachable(dynamite, cell))
            .Select(cell => (Cell: cell, Rocks: _powerUpManager.GetPowerUpAffectedMapItems(dynamite, cell, gridSize: reach).Count(IsRock)))
            .Where(place => place.Rocks > 0);
    }

    /// <summary>
    /// Rocks of any other subtype count for nothing here: not for the signpost, the places or
    /// HasTried.
    /// </summary>
    private static bool IsRock(MapItem item) => item.Definition is { ItemType: MapItemType.Rock, ItemSubType: "Rockfall" };
    private static Prompt Say(Prompt prompt, string text) => prompt.Says(BubbleCharacter.Maren, text);
}
