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

    /// <summary>The ids of designed buildings begin with type and subtype.</summary>
    public bool HasFinished(string mapItemType, string mapItemSubtype) => ModelDataById.Values.Any(model =>
        model.IsRestored && model.MapItemDefinitionId.StartsWith($"{mapItemType}_{mapItemSubtype}_", StringComparison.Ordinal));

    /// <summary>Of designed buildings.</summary>
    public IEnumerable<string> FinishedSubTypes => ModelDataById.Values.Where(model => model.IsRestored)
        .Select(model => model.MapItemDefinitionId.Split('_')).Where(parts => parts.Length > 1).Select(parts => parts[1]);

    public WispRestorationsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        MapItemRestorations = [.. ModelDataById.Values.Select(model => model.ConvertToWisp())],
    };
}
