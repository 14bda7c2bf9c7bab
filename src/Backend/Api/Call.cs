using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Api;

/// <summary>A call on its way to the code that answers it.</summary>
/// <param name="Player">Whose token it brings; 0 without one or with one that belongs to no player.</param>
internal sealed record Call(RawTarget Target, IReadOnlyDictionary<string, string> Names, byte[] Body, long Player)
{
    private static readonly JsonDocumentOptions Strict = new() { MaxDepth = Limits.JsonDepth, AllowDuplicateProperties = false };

    /// <summary>A part of the path by its name in the route.</summary>
    public string this[string name] => Names[name];

    public string? Query(string name) => Target.Query(name);

    /// <exception cref="JsonException">It isn't a body of that kind.</exception>
    public JsonObject ReadObject() => Read() as JsonObject ?? throw new JsonException("No object");

    /// <inheritdoc cref="ReadObject"/>
    public JsonArray ReadArray() => Read() as JsonArray ?? throw new JsonException("No list");

    private JsonNode? Read()
    {
        var node = JsonNode.Parse(Body, documentOptions: Strict);
        try
        {
            _ = node?.ToJsonString(); // texts are decoded only now, and may hold half a character
            return node;
        }
        catch (InvalidOperationException e)
        {
            throw new JsonException("A text can't be read", e);
        }
    }
}

internal static class JsonMembers
{
    /// <summary>None if it is missing or null.</summary>
    /// <exception cref="JsonException">It is something else.</exception>
    public static string? Text(this JsonObject body, string name) => body[name] switch
    {
        null => null,
        JsonValue value when value.TryGetValue<string>(out var text) => text,
        _ => throw new JsonException($"\"{name}\" is no text"),
    };

    /// <inheritdoc cref="Text"/>
    public static long? Number(this JsonObject body, string name) => body[name] switch
    {
        null => null,
        JsonValue value when value.TryGetValue<long>(out var number) => number,
        _ => throw new JsonException($"\"{name}\" is no whole number"),
    };
}
