/*
 * Ties a port on the map to the port manager: it wires the taps on the ships, listens to signals
 * and hands the slot models to the ships. Most signals end in RefreshSlots, which brings the
 * orders up to date, gives model i to ship i and then renews the arrow. Signals that start a
 * voyage go through ShipOf, which refreshes the port before the ship sails. The ships keep the
 * model they were last given, and a tap reads it from there.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.CargoPort.OnMap;

/// <summary>The port on the map: its ships come and go, a tap opens it, and an arrow calls when something can be done.</summary>
public sealed class CargoPortBuildingItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LockedFeatures _lockedFeatures = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    public ITemplate ReadyInfoArrowTemplate { get; set; } = ArrowTemplates.WorldArrowPrefab;

    /// <summary>A ship for each berth.</summary>
    public List<CargoPortVehicle> Slots { get; } = [];

    public override void Init()
    {
        // A port still in ruins is passed over here; the handler of RestorationFinishedSignal
        // makes the same call once it is whole.
        if (IsWhole) _cargoPortManager.CheckInitial(MapItem.Definition);
        // The model is asked for at the tap, not now: no ship has one yet, and each Refresh may
        // bring another.
        foreach (var ship in Slots) ship.CargoPortCollider.Init(() => TriggerClickOn(ship.GetSlotModel()));
        SubscribeSignals();
        // Must be set before RefreshSlots, which returns at once while it is false.
        IsInitialized = true;
        RefreshSlots();
    }

    public override void Dispose()
    {
        base.Dispose();
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override bool CheckClickRequirements() => CheckRequirementsFromAfar();

    protected override void ExplainLevel(LevelUnlockableBuildingInfo buildingInfo) =>
        _lockedFeatures.Explain(FeatureType.CargoPort, buildingInfo.UnlockLevel);

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        _popupManager.Queue(new CargoPortPopupData(MapItem.Definition));
        return true;
    }

    public override void SubscribeSignals()
    {
        Listen<RestorationFinishedSignal>(signal =>
        {
            if (signal.MapItemDefinition != MapItem.Definition) return;
            _cargoPortManager.CheckInitial(MapItem.Definition);
            RefreshSlots();
        });
        Listen<MapItemSortingsRefreshedSignal>(_ => RefreshSlots());
        Listen<DelayedInventoryUpdatedSignal>(signal =>
        {
            // A change without goods, such as experience alone, leaves the ships and the arrow as
            // they are.
            if (signal.HasType(ExchangeType.ResourceItem)) RefreshSlots();
        });
        Listen<CargoPortBerthsOpenedSignal>(RefreshSlots);
        Listen<CargoPortOrderCompletedSignal>(signal => RefreshIfOwn(signal.CargoPortModel));
        Listen<CargoPortOrderRewardClaimedSignal>(signal => RefreshIfOwn(signal.CargoPortModel));
        Listen<CargoVehicleAllRewardsClaimedSignal>(signal => RefreshIfOwn(signal.CargoPortModel));
        // If her state is Gone by now, the refresh in ShipOf has just put her far away and hidden
        // her hull. SendVehicle sets her back at the berth and shows her again, so she is still
        // seen leaving.
        Listen<CargoVehicleAllOrdersCompletedSignal>(signal =>
            ShipOf(signal.CargoPortModel.MapItemDefinitionId, signal.CargoVehicleSlotModel)?.SendVehicle());
        Listen<CargoPortVehicleTimerFinishedSignal>(signal =>
            ShipOf(signal.CargoPortModel.MapItemDefinitionId, signal.CargoVehicleSlotModel)?.ReceiveVehicle());
        // The refresh in ShipOf has to come first here: it switches on the ship's object, which is
        // off until she is bought.
        Listen<CargoVehiclePurchasedSignal>(signal => ShipOf(signal.MapItemDefinitionID, signal.SlotModel)?.ReceiveVehicle());
        Listen<GuideResetSignal>(RefreshInteractionArrow);
    }

    public override void RefreshView() { }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (!IsLevelUnlocked() || !IsWhole) return;
        var (map, id) = (MapItem.Definition.MapIndex, MapItem.Definition.Id!);
        // One barrel to fill or one reward to take is enough. With neither, the guide is still
        // called, with false.
        var isCalling = _cargoPortManager.IsAnyOrderAvailable(map, id) || _cargoPortManager.IsAnySlotClaimable(map, id);
        _stationaryGuideManager.ShowStationaryGuide(MapItem, isCalling, ReadyInfoArrowTemplate);
    }

    public void RefreshSlots()
    {
        if (!IsInitialized) return;
        // Before the ships are refreshed, as they choose the look of each barrel from the state of
        // its order.
        RefreshData();
        var models = _cargoPortManager.GetSlotModels(MapItem.Definition);
        for (var i = 0; i < Slots.Count; i++)
        {
            // All ships take the sorting order of the port's first renderer, so the item must have
            // one by now. With three ships and two models, the third ship is switched off.
            if (i < models.Count) Slots[i].Refresh(MapItem.Renderers[0].Order, models[i]);
            else Slots[i].Object.SetActive(false);
        }

        RefreshInteractionArrow();
    }

    /// <summary>Notes in each order whether the player has what it asks for. The ships show it.</summary>
    public void RefreshData()
    {
        // The answer is dropped: the call is made for what it notes in the order. Ships in other
        // states are passed over, as their barrels take no goods.
        foreach (var slot in _cargoPortManager.GetSlotModels(MapItem.Definition).Where(slot => slot.State == CargoVehicleState.Filling))
            foreach (var order in slot.Orders) _cargoPortManager.IsReadyToComplete(order);
    }

    /// <summary>None: the port has no such berth.</summary>
    public CargoPortVehicle? GetSlot(int index) => Slots.ElementAtOrDefault(index);

    /// <summary>What that ship shows. None before she was first seen.</summary>
    public CargoVehicleSlotModel? GetSlotModel(int index) => GetSlot(index)?.GetSlotModel();

    /// <summary>Whoever taps a ship with barrels wants to see to them. Whoever is led to the port has arrived.</summary>
    public void TriggerClickOn(CargoVehicleSlotModel? slot)
    {
        // A null slot matches neither state, so a tap before the first refresh does nothing, just
        // like one on a ship that is Gone.
        if (slot?.State is CargoVehicleState.Filling or CargoVehicleState.ReadyToCollect) _itemTaps.Tap(MapItem);
    }

    private bool IsWhole => _restorationManager.IsRestorationFinished(MapItem.Definition);

    private void RefreshIfOwn(CargoPortModel port)
    {
        if (port.MapItemDefinitionId == MapItem.Definition.Id) RefreshSlots();
    }

    /// <summary>The ship as it is by now; none if it belongs to another port.</summary>
    private CargoPortVehicle? ShipOf(string portId, CargoVehicleSlotModel slot)
    {
        if (portId != MapItem.Definition.Id) return null;
        RefreshSlots();
        // SlotId serves as an index into Slots, while RefreshSlots deals out the models by their
        // position in the list. The two must agree: the model at position 1 needs SlotId 1, or the
        // wrong ship sails.
        return GetSlot(slot.SlotId);
    }
}
