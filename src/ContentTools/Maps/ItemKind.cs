/*
 * Turns an item's type and sub-type into the one name that maps use, and with Parse such a name
 * back into the pair.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Maps;

/// <summary>The name of a kind as maps and templates write it: "Tree-Pine".</summary>
internal static class ItemKind
{
    public static string NameOf(MapItemDefinition item) => NameOf(item.ItemType, item.ItemSubType);

    public static string NameOf(MapItemType type, string subType) => new MapItemTypeTuple(type, subType).GetName();

    /// <summary>
    /// "Tree-" and "Tree-Pine-Old" fail, as exactly two parts are wanted, the second not empty.
    /// TryParse would also take a number for a type, so a leading digit is refused.
    /// </summary>
    public static MapItemTypeTuple Parse(string name, string file) =>
        name.Split('-') is [var type, { Length: > 0 } subType] && Enum.TryParse<MapItemType>(type, out var known)
            && known != MapItemType.None && !char.IsDigit(type[0])
            ? new(known, subType)
            : throw new ContentException($"{file}: \"{name}\" is no kind of item. Write type and sub-type: \"Tree-Pine\".");
}
