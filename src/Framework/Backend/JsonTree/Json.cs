using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Framework.Backend.JsonTree;

/// <summary>Reads and writes what travels to the backend and back.</summary>
public static class Json
{
    /// <summary>Only a text with a bracket in it is read as JSON; any other stays a text, also "42" and "true".</summary>
    /// <exception cref="JsonException">It has a bracket and is no JSON.</exception>
    public static JsonObject? toObject(string? jsonText)
    {
        if (jsonText == null) return null;
        return IsPlainText(jsonText) ? jsonText : JsonNode.Parse(jsonText).toJsonObject();
    }

    public static string? toJson(object? value) => value switch
    {
        null => null,
        JsonObject tree => tree.ToString(),
        _ => JsonSerializer.Serialize(value, value.GetType(), WireJson.Options),
    };

    internal static bool IsPlainText(string text) => text.AsSpan().IndexOfAny('{', '[') < 0;
}
