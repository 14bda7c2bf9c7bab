/*
 * Holds one port in memory and turns it into its saved record and back. The record doesn't contain
 * the map index, so whoever reads a save has to pass it in beside the record.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>One port and its berths.</summary>
public sealed class CargoPortModel
{
    public CargoPortModel(string mapIndex, string mapItemDefinitionId, Vector2I mainPosition, string cargoPortBuildingType) =>
        (MapIndex, MapItemDefinitionId, MainPosition, CargoPortBuildingType) =
            (mapIndex, mapItemDefinitionId, mainPosition, cargoPortBuildingType);

    /// <summary>
    /// A missing id or type becomes an empty string, and the saved berths take the place of the
    /// empty list.
    /// </summary>
    public CargoPortModel(string mapIndex, WispCargoPortData saved)
        : this(mapIndex, saved.MapItemDefinitionId ?? "", new(saved.X, saved.Y), saved.CargoPortBuildingType ?? "") =>
        Slots = saved.Slots.ConvertAll(slot => new CargoVehicleSlotModel(slot));

    public string MapIndex { get; }
    public string MapItemDefinitionId { get; }
    public Vector2I MainPosition { get; }
    public string CargoPortBuildingType { get; }
    public List<CargoVehicleSlotModel> Slots { get; } = [];

    public WispCargoPortData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = MainPosition.X,
        Y = MainPosition.Y,
        CargoPortBuildingType = CargoPortBuildingType,
        Slots = Slots.ConvertAll(slot => slot.ConvertToWisp()),
    };
}
