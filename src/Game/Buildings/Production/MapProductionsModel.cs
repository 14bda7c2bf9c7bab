/*
 * Holds the production models of one map by the id of their map item definition, and converts them
 * from and to the saved record.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>The workshops of one map.</summary>
public sealed class MapProductionsModel(string mapIndex) : MapItemModels<ProductionModel>(mapIndex)
{
    public MapProductionsModel(string mapIndex, WispProductionsOfMapData record) : this(mapIndex)
    {
        // If an id occurs twice, the later entry wins; a missing id becomes an empty key.
        foreach (var saved in record.Productions) ModelDataById[saved.MapItemDefinitionId ?? ""] = new(saved, mapIndex);
    }

    public WispProductionsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        Productions = [.. ModelDataById.Values.Select(model => model.ConvertToWisp())],
    };
}
