/*
 * Opens the slot popup when the cave is clicked, and keeps a guide arrow at the cave while the
 * slot is available, the building can be clicked and the player holds a token. Init subscribes to
 * inventory, level and guide signals, which ask for a refresh; ExecuteRefreshInteractionArrow
 * works the condition out afresh from the slot manager, so this class keeps no state of its own.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.CaveDoor;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Live.Cave;

/// <summary>The cave at the foot of the cliff. An arrow calls while the player has tokens.</summary>
public sealed class SlotGameBuildingItemBehaviour : GameBuildingItemBehaviour
{
    [Inject] private readonly ISlotManager _slotManager = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    /// <summary>Nothing has to ripen here: once it is open, the cave always waits for the player.</summary>
    public override bool IsReadyForPlayer => IsInitialized && _slotManager.IsSlotAvailable() && IsReachableForClick();
    protected override GameType GameType => GameType.Slot;
    protected override FeatureType FeatureType => FeatureType.MysteriousCave;
    protected override bool IsEnabledByRemote => _slotManager.IsSlotAvailableOnRemote();
    protected override int UnlockLevel => _slotManager.GetUnlockLevel();

    public override void Init()
    {
        base.Init();
        Listen<DelayedInventoryUpdatedSignal>(signal =>
        {
            // The arrow depends on no other item, so other inventory changes are passed over.
            if (signal.HasItem(ExchangeType.Score, ScoreType.SlotToken)) RefreshInteractionArrow();
        });
        Listen<LevelChangedSignal>(RefreshInteractionArrow);
        Listen<GuideResetSignal>(RefreshInteractionArrow);
        // The signals only tell of changes, so the state at the start needs its own refresh.
        RefreshInteractionArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        // The guide was handed to the manager under this MapItem, and nothing else here takes it
        // down.
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override bool MapItemOnClickHandler()
    {
        // A click while the popup is open shows no second one, but still returns true.
        if (!PopupManager.IsOpen<SlotPopup>()) PopupManager.Show(new SlotPopupData(MapItem));
        return true;
    }

    public override void ExecuteRefreshInteractionArrow()
    {
        // Stricter than IsReadyForPlayer: with 0 tokens the cave can be ready and still not call.
        var isCalling = _slotManager.IsSlotAvailable() && IsReachableForClick() && _slotManager.GetTokens() > 0;
        _stationaryGuideManager.ShowStationaryGuide(MapItem, isCalling, ArrowTemplates.WorldArrowPrefab);
    }

    protected override bool CheckLevel()
    {
        if (_slotManager.IsSlotLevelAvailable()) return true;
        // Without unlock info there is nothing to show, and the check just returns false.
        if (LevelUnlockableBuildingInfo is { } info) LevelLockedAction(info);
        return false;
    }
}
