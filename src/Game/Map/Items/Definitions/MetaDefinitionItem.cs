namespace BrindleCove.Game.Map.Items.Definitions;

/// <summary>What designers said of one cell. Each kind of remark stands there at most once.</summary>
public sealed class MetaDefinitionItem
{
    public List<MetaData> MetaList { get; set; } = [];
    public Vector2I CellPosition { get; set; }

    public bool HasMetaType(MetaType type) => GetMetaDataByType(type) != null;

    public MetaData? GetMetaDataByType(MetaType type)
    {
        foreach (var meta in MetaList)
        {
            if (meta.Type == type) return meta;
        }

        return null;
    }
}

public sealed class MetaData
{
    public MetaData() { }
    public MetaData(MetaType type) => Type = type;

    public MetaType Type { get; set; }
    public List<string> Data { get; set; } = [];
}
