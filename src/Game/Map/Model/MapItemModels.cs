namespace BrindleCove.Game.Map.Model;

/// <summary>What is known of single items of one map.</summary>
public abstract class MapItemModels<TItem>(string mapIndex) where TItem : class
{
    public string MapIndex { get; } = mapIndex;

    /// <summary>By the id of the map item.</summary>
    public Dictionary<string, TItem> ModelDataById { get; } = new(StringComparer.Ordinal);
    public bool IsEmpty => ModelDataById.Count == 0;

    public TItem? Find(string? mapItemDefinitionId) => ModelDataById.GetValueOrDefault(mapItemDefinitionId ?? "");
}
