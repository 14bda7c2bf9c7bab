using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>The buildings of one map on which somebody has worked.</summary>
public sealed class MapRestorationsModel(string mapIndex) : MapItemModels<MapItemRestorationModel>(mapIndex)
{
    public MapRestorationsModel(string mapIndex, WispRestorationsOfMapData record) : this(mapIndex)
    {
        foreach (var saved in record.MapItemRestorations) ModelDataById[saved.MapItemDefinitionId ?? ""] = new(saved);
    }

    public WispRestorationsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        MapItemRestorations = [.. ModelDataById.Values.Select(model => model.ConvertToWisp())],
    };
}
