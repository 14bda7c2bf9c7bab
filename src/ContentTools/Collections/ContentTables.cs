using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Buildings;

namespace BrindleCove.ContentTools.Collections;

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

    /// <param name="reader">One of <see cref="Readers"/>.</param>
    /// <param name="table">What its author has written.</param>
    /// <param name="options">The game's own, or less forgiving ones.</param>
    /// <param name="mistake">Why nothing comes of it.</param>
    /// <returns>What the game has of the table; null if it can't be read.</returns>
    public static object? Read(Type reader, JsonObject table, JsonSerializerOptions options, out string mistake)
    {
        mistake = "";
        try
        {
            var data = table.Deserialize(reader, options);
            (data as ISerializationHooks)?.OnAfterDeserialize();
            return data;
        }
        // Tables refuse what they can't put in order, each in its own way.
        catch (Exception refusal)
            when (refusal
                is JsonException or InvalidDataException or InvalidOperationException or ArgumentException or KeyNotFoundException)
        {
            mistake = refusal.Message;
            return null;
        }
    }
}
