namespace BrindleCove.Game.Map.Items.Definitions;

/// <summary>Names a kind of item: the key of its info.</summary>
public readonly record struct MapItemTypeTuple(MapItemType Type, string Subtype)
{
    /// <summary>As maps and the templates of items write it: "Tree-Palm".</summary>
    public string GetName() => $"{Type}-{Subtype}";
}
