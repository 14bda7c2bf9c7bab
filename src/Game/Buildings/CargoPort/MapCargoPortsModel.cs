/*
 * Turns the saved ports of one map into models keyed by map item id, and back again for saving;
 * when two saved ports share an id, the later one replaces the earlier.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>The ports of one map.</summary>
public sealed class MapCargoPortsModel(string mapIndex) : MapItemModels<CargoPortModel>(mapIndex)
{
    public MapCargoPortsModel(string mapIndex, WispCargoPortsOfMapData saved) : this(mapIndex)
    {
        foreach (var port in saved.CargoPorts) ModelDataById[port.MapItemDefinitionId ?? ""] = new(mapIndex, port);
    }

    public WispCargoPortsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        CargoPorts = [.. ModelDataById.Values.Select(port => port.ConvertToWisp())],
    };
}
