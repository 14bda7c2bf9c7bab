using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>How far the buildings of one map are: all that the player could have worked on.</summary>
public sealed class MapRestorationsModel(string mapIndex) : MapItemModels<MapItemRestorationModel>(mapIndex)
{
    public MapRestorationsModel(string mapIndex, WispRestorationsOfMapData record) : this(mapIndex)
    {
        foreach (var saved in record.MapItemRestorations) ModelDataById[saved.MapItemDefinitionId ?? ""] = new(saved);
    }

    public bool HasFinished(string mapItemType, string mapItemSubtype) => Finished.Contains((mapItemType, mapItemSubtype));

    /// <summary>Of designed buildings.</summary>
    public IEnumerable<string> FinishedSubTypes => Finished.Select(building => building.SubType);

    /// <summary>The ids of designed buildings are type, subtype and two numbers. The subtype may be of several words.</summary>
    private IEnumerable<(string Type, string SubType)> Finished => ModelDataById.Values.Where(model => model.IsRestored)
        .Select(model => model.MapItemDefinitionId.Split('_')).Where(parts => parts.Length > 3)
        .Select(parts => (parts[0], string.Join('_', parts[1..^2])));

    public WispRestorationsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        MapItemRestorations = [.. ModelDataById.Values.Select(model => model.ConvertToWisp())],
    };
}
