/*
 * Holds one map's animal buildings, at most one for each map item definition id, and converts them
 * from and to a saved record.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>The buildings for animals of one map.</summary>
public sealed class MapAnimalBuildingsModel(string mapIndex) : MapItemModels<AnimalBuildingModel>(mapIndex)
{
    public MapAnimalBuildingsModel(string mapIndex, WispAnimalBuildingsOfMapData record) : this(mapIndex)
    {
        foreach (var saved in record.AnimalBuildings) Add(new(saved));
    }

    /// <summary>
    /// A second model with the same id replaces the first, also while a record is being loaded.
    /// </summary>
    public void Add(AnimalBuildingModel model) => ModelDataById[model.MapItemDefinitionId] = model;

    public WispAnimalBuildingsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        AnimalBuildings = [.. ModelDataById.Values.Select(model => model.ConvertToWisp())],
    };
}
