using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.SubItems;

/// <summary>Answers which of the things that stand on one place one after the other are in a certain condition.</summary>
public interface ISubItemsResolver
{
    /// <summary>A new list, in the order in which they appear. Empty if the map isn't loaded.</summary>
    List<MapItemTypeTuple> Resolve(MapItemDefinition rootItem);
}

/// <summary>The conditions that a resolver looks at.</summary>
[Flags]
public enum SubItemPickMode
{
    None = 0,
    ClearedItems = 1,
    UnclearedItems = 2,

    /// <summary>The one that stands there. Until the first is cleared, or paid in part, none counts as such.</summary>
    ActiveItem = 4,
    All = ClearedItems | UnclearedItems | ActiveItem,
}
