using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.State;

/// <summary>The named states of the items of one map.</summary>
public sealed class MapCustomStatesModel(string mapIndex) : MapItemModels<MapItemCustomStatesModel>(mapIndex)
{
    public static MapCustomStatesModel FromWispData(string mapIndex, WispCustomStatesOfMapData saved)
    {
        var model = new MapCustomStatesModel(mapIndex);
        foreach (var item in saved.CustomStates)
        {
            var id = item.MapItemDefinitionId ?? "";
            model.ModelDataById[id] = new(id, new(item.X, item.Y), item.CustomStates);
        }

        return model;
    }

    public WispCustomStatesOfMapData ToWispData() => new()
    {
        MapIndex = MapIndex,
        CustomStates = [.. ModelDataById.Values.Select(item => new WispMapItemCustomStatesData
        {
            MapItemDefinitionId = item.MapItemDefinitionId,
            X = item.MainPosition.X,
            Y = item.MainPosition.Y,
            CustomStates = item.CustomStates,
        })],
    };
}

/// <param name="MapItemDefinitionId">The item.</param>
/// <param name="MainPosition">Goes back into the save as it came; (0, 0) for an item that was not in it.</param>
/// <param name="CustomStates">Shared with the save's record.</param>
public sealed record MapItemCustomStatesModel(string MapItemDefinitionId, Vector2I MainPosition, Dictionary<string, string> CustomStates);
