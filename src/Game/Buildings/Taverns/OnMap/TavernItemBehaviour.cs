/*
 * Ties a tavern on the map to its popup and keeps its smoke and its arrow in step with the game.
 * Init subscribes to signals about opening, closing, slots, inventory and guides. Each of them
 * ends in Refresh, which asks the managers for the present state instead of reading it from the
 * signal. A tap only queues the popup with the definition of this tavern.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Taverns.OnMap;

/// <summary>The tavern on the map: a tap opens its window, and an arrow calls when something can be cooked.</summary>
public sealed class TavernItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LockedFeatures _lockedFeatures = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    /// <summary>Calls when something can be cooked.</summary>
    public ITemplate? ReadyArrowTemplate { get; set; }

    /// <summary>Rises while the kitchen is open.</summary>
    public ParticleEmitter Smoke { get; set; } = null!; // set by the template

    public override void Init()
    {
        SubscribeSignals();
        // Has to come before Refresh, which returns at once while the flag is unset.
        IsInitialized = true;
        Refresh();
    }

    public override void Dispose()
    {
        base.Dispose();
        // The guide is held by its manager under this map item, so it has to be taken away there
        // when the behaviour goes.
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override bool MapItemOnClickHandler()
    {
        _popupManager.Queue(new TavernPopupData(MapItem.Definition));
        return true;
    }

    public override bool CheckClickRequirements() => CheckRequirementsFromAfar();

    protected override void ExplainLevel(LevelUnlockableBuildingInfo buildingInfo) =>
        _lockedFeatures.Explain(FeatureType.Tavern, buildingInfo.UnlockLevel);

    public override void SubscribeSignals()
    {
        Listen<TavernOpenedSignal>(_ => Refresh());
        Listen<TavernClosedSignal>(_ => Refresh());
        Listen<InventoryUpdatedSignal>(_ => Refresh());
        Listen<TavernSlotOpenedSignal>(_ => Refresh());
        Listen<TavernSlotClosedSignal>(_ => Refresh());
        Listen<GuideResetSignal>(_ => Refresh());
    }

    public override void RefreshView()
    {
        // A tavern that was never entered has no model; the comparison with null is then false,
        // and no smoke rises.
        Smoke.SetThrowing(
            _tavernManager.GetTavernModel(MapItem.Definition.MapIndex, MapItem.Definition.Id!)?.State == TavernState.Opened);
    }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (!_restorationManager.IsWhole(MapItem.Definition)) return; // a ruin calls for itself
        _stationaryGuideManager.ShowStationaryGuide(MapItem, _tavernManager.IsAnyOrderCookable(MapItem.Definition), ReadyArrowTemplate);
    }

    private void Refresh()
    {
        // Signals can be heard as soon as SubscribeSignals has run, but they change nothing until
        // Init has set the flag.
        if (!IsInitialized) return;
        RefreshView();
        RefreshInteractionArrow();
    }
}
