using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Buildings;

namespace BrindleCove.ContentTools.Checks;

/// <summary>
/// The tables that the game reads when it starts, each with the class that it becomes. Without one of them a part of the game is empty, or
/// doesn't start at all.
/// </summary>
internal static class ContentTables
{
    public static readonly IReadOnlyDictionary<string, Type> Readers = new SortedDictionary<string, Type>(
        new[] { typeof(ContentTableAttribute).Assembly, typeof(BuildingTableAttribute).Assembly }.SelectMany(ContentTableAttribute.AllIn)
            .ToDictionary(found => found.Table.Name, found => found.Class), StringComparer.Ordinal);

    public static string NameOf<T>() => ContentTableAttribute.NameOf(typeof(T));
}
