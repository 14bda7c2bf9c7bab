using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Api;

/// <summary>A call on its way to the code that answers it.</summary>
/// <param name="Login">That of the token it brings.</param>
internal sealed record Call(RawTarget Target, IReadOnlyDictionary<string, string> Names, byte[] Body, Login Login)
{
    /// <summary>0 for nobody, or for the game itself.</summary>
    public long Player => Login.Player;

    /// <summary>A part of the path by its name in the route.</summary>
    public string this[string name] => Names[name];

    /// <summary>The same as a number; none if it is something else.</summary>
    public long? Number(string name) =>
        long.TryParse(Names[name], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;

    public string? Query(string name) => Target.Query(name);

    /// <exception cref="JsonException">It isn't a body of that kind.</exception>
    public JsonObject ReadObject() => StrictJson.Parse(Body) as JsonObject ?? throw new JsonException("No object");

    /// <inheritdoc cref="ReadObject"/>
    public JsonArray ReadArray() => StrictJson.Parse(Body) as JsonArray ?? throw new JsonException("No list");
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
