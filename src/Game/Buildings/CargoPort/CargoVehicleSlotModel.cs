using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>A berth and its ship.</summary>
public sealed class CargoVehicleSlotModel
{
    public const string Cutter = "Cutter";

    public CargoVehicleSlotModel(int slotId, string vehicleType) => (SlotId, VehicleType) = (slotId, vehicleType);

    public CargoVehicleSlotModel(WispCargoVehicleSlotData saved) : this(saved.SlotId, saved.VehicleType ?? "")
    {
        (State, TravelTime) = ((CargoVehicleState)saved.State, saved.TravelTime);
        Orders = saved.Orders.ConvertAll(order => new CargoVehicleOrderModel(order));
    }

    public int SlotId { get; }

    /// <summary>The kind of ship. So far there is only <see cref="Cutter"/>, and all look alike.</summary>
    public string VehicleType { get; set; }
    public CargoVehicleState State { get; set; }

    /// <summary>Seconds of the next voyage, before anything shortens it.</summary>
    public int TravelTime { get; set; }
    public List<CargoVehicleOrderModel> Orders { get; } = [];
    public bool IsVehiclePurchased => State is not (CargoVehicleState.LevelLocked or CargoVehicleState.BuyEnabled);

    public WispCargoVehicleSlotData ConvertToWisp() => new()
    {
        SlotId = SlotId,
        VehicleType = VehicleType,
        State = (int)State,
        TravelTime = TravelTime,
        Orders = Orders.ConvertAll(order => order.ConvertToWisp()),
    };
}

public enum CargoVehicleState
{
    LevelLocked = 0,
    BuyEnabled = 10,

    /// <summary>The ship lies at the quay, and barrels are loaded.</summary>
    Filling = 20,

    /// <summary>It is at sea.</summary>
    Gone = 30,

    /// <summary>It is back, and brings something.</summary>
    ReadyToCollect = 40,
}
