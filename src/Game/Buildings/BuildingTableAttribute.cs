using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings;

/// <summary>A table that <see cref="BuildingInfoManager"/> reads: a kind of building, or something that belongs to one.</summary>
public sealed class BuildingTableAttribute(string name) : ContentTableAttribute(name)
{
    /// <summary>All of them by name, each with its class.</summary>
    public static IReadOnlyList<(BuildingTableAttribute Table, Type Class)> All { get; } =
    [
        .. AllIn(typeof(BuildingTableAttribute).Assembly)
            .Where(found => found.Table is BuildingTableAttribute)
            .Select(found => (Table: (BuildingTableAttribute)found.Table, found.Class))
            .OrderBy(found => found.Table.Name, StringComparer.Ordinal),
    ];

    /// <summary>The map items that its rows describe; none for prizes, dishes and the like.</summary>
    public MapItemType Kind { get; init; }

    /// <summary>
    /// When a building of unknown kind is looked for, the table with the lowest place is asked first, and its answer counts.
    /// 0: it isn't asked.
    /// </summary>
    public int SearchPlace { get; init; }

    /// <inheritdoc cref="Kind"/>
    public static MapItemType KindOf(object table) => All.First(known => known.Class == table.GetType()).Table.Kind;
}
