/*
 * Holds the beds of one map by their definition id and converts them from and to the saved record.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The beds of one map.</summary>
public sealed class MapFarmsModel(string mapIndex) : MapItemModels<FarmModel>(mapIndex)
{
    public MapFarmsModel(string mapIndex, WispFarmsOfMapData record) : this(mapIndex)
    {
        foreach (var saved in record.Farms) Add(new(saved));
    }

    /// <summary>
    /// A later model with the same id takes the place of the earlier one, also while a record is
    /// read.
    /// </summary>
    public void Add(FarmModel model) => ModelDataById[model.MapItemDefinitionId] = model;

    public WispFarmsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        Farms = [.. ModelDataById.Values.Select(model => model.ConvertToWisp())],
    };
}
