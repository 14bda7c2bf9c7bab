/*
 * Keeps the beds of one map by their definition ids, and turns them into a saved record and back.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>The tree beds of one map.</summary>
public sealed class MapTreeFarmsModel(string mapIndex) : MapItemModels<TreeFarmModel>(mapIndex)
{
    public MapTreeFarmsModel(string mapIndex, WispTreeFarmsOfMapData record) : this(mapIndex)
    {
        foreach (var saved in record.TreeFarms) Add(new(saved));
    }

    /// <summary>
    /// A later model with the same id takes the place of the earlier one, also while a save is
    /// read.
    /// </summary>
    public void Add(TreeFarmModel model) => ModelDataById[model.MapItemDefinitionId] = model;

    public WispTreeFarmsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        TreeFarms = [.. ModelDataById.Values.Select(model => model.ConvertToWisp())],
    };
}
