using System.Text.Json.Serialization;

namespace BrindleCove.Game.Map.Items.Definitions;

/// <summary>What designers said of one cell. Each kind of remark stands there at most once.</summary>
public sealed class MetaDefinitionItem : IJsonOnDeserialized
{
    private readonly Dictionary<MetaType, MetaData> _byType = [];

    public List<MetaData> MetaList { get; set; } = [];
    public Vector2I CellPosition { get; set; }

    public bool HasMetaType(MetaType type) => _byType.ContainsKey(type);
    public MetaData? GetMetaDataByType(MetaType type) => _byType.GetValueOrDefault(type);

    public void OnDeserialized()
    {
        _byType.Clear();
        foreach (var meta in MetaList) _byType.Add(meta.Type, meta);
    }
}

public sealed class MetaData
{
    public MetaData() { }
    public MetaData(MetaType type) => Type = type;

    public MetaType Type { get; set; }
    public List<string> Data { get; set; } = [];
}
