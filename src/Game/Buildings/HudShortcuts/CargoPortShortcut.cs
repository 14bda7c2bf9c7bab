/*
 * Ties the HUD shortcut to the cargo port: it names the building, finds it on the map, counts what
 * waits there and supplies the data of its window. The base class draws the count and handles the
 * taps.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.HudShortcuts;

public sealed class CargoPortShortcut : HudShortcut
{
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;

    public override ShortcutType ShortcutType => ShortcutType.CargoPort;
    /// <summary>
    /// The subtype is also the key by which the base class looks up the building info and the
    /// thumbnail.
    /// </summary>
    protected override MapItemTypeTuple Kind => new(MapItemType.CargoPortBuilding, "PortBuilding");

    /// <summary>
    /// These signals cover both halves of the count, the orders to load and the rewards to collect.
    /// </summary>
    public override void SubscribeSignals(Action countAnew)
    {
        Listen<CargoPortOrderCompletedSignal>(countAnew);
        Listen<CargoVehicleAllOrdersCompletedSignal>(countAnew);
        Listen<CargoPortOrderRewardClaimedSignal>(countAnew);
        Listen<CargoVehicleAllRewardsClaimedSignal>(countAnew);
        Listen<CargoVehiclePurchasedSignal>(countAnew);
        Listen<CargoPortVehicleTimerFinishedSignal>(countAnew);
    }

    protected override MapItemDefinition? FindBuilding() => _cargoPortManager.GetDefaultMapItemDefinition();

    /// <summary>Barrels to be loaded, and those that ships have brought: nothing else in sight may tell that one is back.</summary>
    protected override int CountOrders(MapItemDefinition building)
    {
        var (map, id) = (building.MapIndex, building.Id!);
        // With 2 orders to load and 3 rewards ready, the shortcut shows 5; if no order is
        // available, it shows the 3 alone.
        var toLoad = _cargoPortManager.IsAnyOrderAvailable(map, id) ? _cargoPortManager.GetAvailableOrderCount(map, id) : 0;
        return toLoad + CountFinds(building);
    }

    protected override PopupData WindowOf(MapItemDefinition building) => new CargoPortPopupData(building);

    private int CountFinds(MapItemDefinition port) => _cargoPortManager.GetSlotModels(port)
        .Sum(ship => ship.Orders.Count(barrel => barrel.OrderState == CargoOrderState.RewardReady));
}
