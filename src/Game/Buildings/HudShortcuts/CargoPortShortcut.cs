using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.HudShortcuts;

public sealed class CargoPortShortcut : HudShortcut
{
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;

    public override ShortcutType ShortcutType => ShortcutType.CargoPort;
    protected override MapItemTypeTuple Kind => new(MapItemType.CargoPortBuilding, "PortBuilding");

    protected override MapItemDefinition? FindBuilding() => _cargoPortManager.GetDefaultMapItemDefinition();

    protected override int CountOrders(MapItemDefinition building) => _cargoPortManager.IsAnyOrderAvailable(building.MapIndex, building.Id!)
        ? _cargoPortManager.GetAvailableOrderCount(building.MapIndex, building.Id!)
        : 0;

    protected override PopupData WindowOf(MapItemDefinition building) => new CargoPortPopupData(building);

    protected override void SubscribeSignals()
    {
        Listen<DelayedInventoryUpdatedSignal>(_ => RefreshView());
        Listen<CargoPortOrderCompletedSignal>(_ => RefreshView());
        Listen<CargoVehicleAllOrdersCompletedSignal>(_ => RefreshView());
        Listen<CargoVehicleAllRewardsClaimedSignal>(_ => RefreshView());
        Listen<CargoVehiclePurchasedSignal>(_ => RefreshView());
        Listen<CargoPortVehicleTimerFinishedSignal>(_ => RefreshView());
    }
}
