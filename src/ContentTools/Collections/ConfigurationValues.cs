/*
 * Turns flat pairs of name and value into the rows of the "Settings" table, inside the dictionary
 * that the caller passes in. AddTo finds or creates the table, and Row makes one record for each
 * name, with a text column for each test group that has a value. AsText gives null for what can't
 * be a value, which Row reports as a ContentException with its place.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Collections;

/// <summary>
/// The collection "Settings", written as flat files: <c>"Energy.Base.Max.Value": 50</c>, or a list with a value for each test group.
/// </summary>
internal static class ConfigurationValues
{
    private const string Collection = "Settings";

    private static readonly string[] TestGroups = ["A", "B", "C", "D"];

    public static void AddTo(Dictionary<string, JsonObject> collections, string[] files)
    {
        if (!collections.TryGetValue(Collection, out var settings))
        {
            collections[Collection] = settings = new JsonObject { ["versionCode"] = 1 };
        }

        var rows = new JsonArray([.. ContentJson.JoinFlat(files).Select(v => Row(v.Key, v.Value, files))]);
        // An empty list may stand there and is replaced; one with rows is refused, since the
        // assignment below would discard them.
        if (settings[Collection] is JsonArray { Count: > 0 })
        {
            throw new ContentException($"The values of \"{Collection}\" belong into the folder \"settings\", not into a collection.");
        }

        settings[Collection] = rows;
    }

    private static JsonObject Row(string name, JsonNode? value, string[] files)
    {
        // A single value is treated as a list of one.
        var values = (value is JsonArray groups ? groups.Select(AsText) : [AsText(value)]).ToList();
        // Zip below stops at the shorter side, so without this limit a fifth value would vanish
        // unnoticed.
        if (values.Count is 0 or > 4) throw Wrong("one to four values are expected.");
        if (values.Contains(null)) throw Wrong("a number, a text, true or false is expected.");

        var row = new JsonObject { ["Name"] = name };
        // Groups are filled by position: [10, 20] gives A "10" and B "20" and leaves out C and D,
        // while a plain 50 gives only A "50".
        foreach (var (group, text) in TestGroups.Zip(values))
        {
            row[group] = text;
        }

        return row;

        ContentException Wrong(string cure) => new($"{ContentJson.PlaceOf(files, name)}: \"{name}\": {cure}");
    }

    /// <summary>Null for what can't be a value.</summary>
    private static string? AsText(JsonNode? value) => value?.GetValueKind() switch
    {
        JsonValueKind.String => value.GetValue<string>(),
        JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False => value.ToJsonString(),
        _ => null,
    };
}
