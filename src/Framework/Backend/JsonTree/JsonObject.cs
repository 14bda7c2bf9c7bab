using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Framework.Backend.JsonTree;

/// <summary>A node of JSON that no model describes.</summary>
public sealed class JsonObject
{
    private readonly JsonNode _node;

    internal JsonObject(JsonNode node) => _node = node;

    public static implicit operator JsonObject(string value) => new(JsonValue.Create(value)!);
    public static implicit operator JsonObject(long value) => new(JsonValue.Create(value));
    public static implicit operator JsonObject(double value) => new(JsonValue.Create(value));
    public static implicit operator JsonObject(bool value) => new(JsonValue.Create(value));

    /// <summary>Null when the value is null.</summary>
    /// <exception cref="KeyNotFoundException">There is no such member, or this is no object.</exception>
    public JsonObject? this[string name] =>
        _node is System.Text.Json.Nodes.JsonObject members && members.TryGetPropertyValue(name, out var value)
        ? value.toJsonObject()
        : throw new KeyNotFoundException($"No member \"{name}\"");

    public JsonObject? this[int index] => _node.AsArray()[index].toJsonObject();

    internal JsonNode Node => _node;

    /// <summary>True also for a member that is null.</summary>
    public bool ContainsKey(string name) => _node is System.Text.Json.Nodes.JsonObject members && members.ContainsKey(name);

    /// <summary>The text of a text, the JSON of anything else.</summary>
    public string AsText() => _node.GetValueKind() == JsonValueKind.String ? _node.GetValue<string>() : ToString();

    /// <summary>The JSON of this node.</summary>
    public override string ToString() => _node.ToJsonString(WireJson.Options);
}

public static class JsonDataExtention
{
    /// <summary>None for a value that is null.</summary>
    public static JsonObject? toJsonObject(this JsonNode? tree) => tree == null ? null : new JsonObject(tree);
}
