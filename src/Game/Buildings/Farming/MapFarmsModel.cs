using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The beds of one map.</summary>
public sealed class MapFarmsModel(string mapIndex)
{
    private readonly Dictionary<string, FarmModel> _models = new(StringComparer.Ordinal);

    public MapFarmsModel(WispFarmsOfMapData record) : this(record.MapIndex ?? "")
    {
        foreach (var saved in record.Farms) Add(new(saved));
    }

    public string MapIndex { get; } = mapIndex;

    /// <summary>By the id of the bed.</summary>
    public IReadOnlyDictionary<string, FarmModel> ModelDataById => _models;

    public bool IsEmpty() => _models.Count == 0;
    public void Add(FarmModel model) => _models[model.MapItemDefinitionId] = model;
    public bool Remove(string mapItemDefinitionId) => _models.Remove(mapItemDefinitionId);

    public WispFarmsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        Farms = [.. _models.Values.Select(model => model.ConvertToWisp())],
    };
}
