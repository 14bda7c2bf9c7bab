using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.HudShortcuts;

public sealed class CargoPortShortcut : HudShortcut
{
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;

    public override ShortcutType ShortcutType => ShortcutType.CargoPort;
    protected override MapItemTypeTuple Kind => new(MapItemType.CargoPortBuilding, "PortBuilding");

    public override void SubscribeSignals(Action countAnew)
    {
        Listen<CargoPortOrderCompletedSignal>(countAnew);
        Listen<CargoVehicleAllOrdersCompletedSignal>(countAnew);
        Listen<CargoVehicleAllRewardsClaimedSignal>(countAnew);
        Listen<CargoVehiclePurchasedSignal>(countAnew);
        Listen<CargoPortVehicleTimerFinishedSignal>(countAnew);
    }

    protected override MapItemDefinition? FindBuilding() => _cargoPortManager.GetDefaultMapItemDefinition();

    protected override int CountOrders(MapItemDefinition building) => _cargoPortManager.IsAnyOrderAvailable(building.MapIndex, building.Id!)
        ? _cargoPortManager.GetAvailableOrderCount(building.MapIndex, building.Id!)
        : 0;

    protected override PopupData WindowOf(MapItemDefinition building) => new CargoPortPopupData(building);
}
