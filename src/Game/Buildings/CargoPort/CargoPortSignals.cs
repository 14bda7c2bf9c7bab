namespace BrindleCove.Game.Buildings.CargoPort;

public sealed record CargoVehiclePurchasedSignal(string MapItemDefinitionID, CargoVehicleSlotModel SlotModel);

/// <summary>The player has grown, and each berth knows whether its ship is for sale now.</summary>
public sealed record CargoPortBerthsOpenedSignal;

/// <summary>A barrel was loaded.</summary>
public sealed record CargoPortOrderCompletedSignal(
    CargoPortModel CargoPortModel, CargoVehicleSlotModel CargoVehicleSlotModel, CargoVehicleOrderModel OrderModel);

/// <summary>It was the last one: the ship puts to sea.</summary>
public sealed record CargoVehicleAllOrdersCompletedSignal(CargoPortModel CargoPortModel, CargoVehicleSlotModel CargoVehicleSlotModel);

/// <summary>The ship is back.</summary>
public sealed record CargoPortVehicleTimerFinishedSignal(CargoPortModel CargoPortModel, CargoVehicleSlotModel CargoVehicleSlotModel);

/// <summary>What one barrel has brought was taken.</summary>
public sealed record CargoPortOrderRewardClaimedSignal(
    CargoPortModel CargoPortModel, CargoVehicleSlotModel CargoVehicleSlotModel, CargoVehicleOrderModel OrderModel);

/// <summary>It was the last one: the ship takes new cargo.</summary>
public sealed record CargoVehicleAllRewardsClaimedSignal(CargoPortModel CargoPortModel, CargoVehicleSlotModel CargoVehicleSlotModel);
