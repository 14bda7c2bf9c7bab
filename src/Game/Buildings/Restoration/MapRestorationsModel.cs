using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>The buildings of one map on which somebody has worked.</summary>
public sealed class MapRestorationsModel
{
    private readonly Dictionary<string, MapItemRestorationModel> _models = new(StringComparer.Ordinal);

    public MapRestorationsModel(string mapIndex) => MapIndex = mapIndex;

    public MapRestorationsModel(WispRestorationsOfMapData record) : this(record.MapIndex ?? "")
    {
        foreach (var saved in record.MapItemRestorations) _models[saved.MapItemDefinitionId ?? ""] = new(saved);
    }

    public string MapIndex { get; }

    /// <summary>By the id of the map item.</summary>
    public Dictionary<string, MapItemRestorationModel> ModelDataById => _models;

    public bool IsEmpty() => _models.Count == 0;

    public WispRestorationsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        MapItemRestorations = [.. _models.Values.Select(model => model.ConvertToWisp())],
    };
}
