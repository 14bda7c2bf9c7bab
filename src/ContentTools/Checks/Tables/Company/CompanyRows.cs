using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Checks.Tables.Company;

/// <summary>The rows of the files in "company", which are no tables of the game.</summary>
internal static class CompanyRows
{
    public static IEnumerable<JsonObject> RowsIn(JsonObject file, string list) => (file[list] as JsonArray ?? []).OfType<JsonObject>();

    public static string Name(JsonObject row) => Text(row, "Name");

    public static string Text(JsonObject row, string field) =>
        row[field] is JsonValue value && value.TryGetValue(out string? text) ? text : "";

    /// <summary>A number in quotes is none for the backend.</summary>
    public static bool IsWhole(JsonNode? node) => node is JsonValue value && value.TryGetValue(out int _);

    public static Mistake Wrong(string file, string row, string cure) => new($"company/{file}.json", row, cure);
}
