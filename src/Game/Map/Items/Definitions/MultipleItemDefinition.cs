namespace BrindleCove.Game.Map.Items.Definitions;

/// <summary>The things that stand on one place one after the other: each appears when the one before is cleared.</summary>
public sealed class MultipleItemDefinition(string id)
{
    /// <summary>That of the root item on the map.</summary>
    public string Id { get; } = id;

    public List<MapItemTypeTuple> SubItemTypeTuples { get; set; } = [];
    public int FinalSubItemIndex => SubItemTypeTuples.Count - 1;

    public void AddSubItem(MapItemType type, string subtype) => AddSubItem(new(type, subtype));
    public void AddSubItem(MapItemTypeTuple item) => SubItemTypeTuples.Add(item);
}
