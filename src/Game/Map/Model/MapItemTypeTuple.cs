namespace BrindleCove.Game.Map.Model;

/// <summary>Names a kind of item: the key of its info.</summary>
public readonly record struct MapItemTypeTuple(MapItemType Type, string Subtype);
