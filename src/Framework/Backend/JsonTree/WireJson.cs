using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.JsonTree;

/// <summary>
/// How models travel. Written: every member, null where it has no value. Read: keys in any case, numbers, true and false for texts,
/// texts for numbers, unknown keys ignored; anything else that doesn't fit fails as a whole.
/// </summary>
internal static class WireJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        PropertyNameCaseInsensitive = true,
        IncludeFields = true, // letters keep what they say in some
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Converters =
        {
            new TextConverter(), new TreeConverter(), new FreeFormConverter(),
            new OptionalNumberConverter<int>(), new OptionalNumberConverter<long>(),
        },
    };

    /// <summary>
    /// The payload of an answer: what lies under "data" when there is a "status" beside it, else the whole. Where no model
    /// says what comes, a text without brackets is taken as it is, also an empty one.
    /// </summary>
    /// <exception cref="JsonException">It is no JSON, doesn't fit or is null.</exception>
    public static T ReadPayload<T>(string content)
    {
        if (typeof(T) == typeof(JsonObject) && Json.IsPlainText(content)) return (T)(object)(JsonObject)content;
        using var answer = JsonDocument.Parse(content);
        var root = answer.RootElement;
        var isWrapped = root.ValueKind == JsonValueKind.Object && root.TryGetProperty("status", out _)
            && root.TryGetProperty("data", out _);
        return (isWrapped ? root.GetProperty("data") : root).Deserialize<T>(Options) ?? throw new JsonException("The answer holds nothing");
    }

    private sealed class TextConverter : JsonConverter<string>
    {
        public override string? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.TokenType switch
        {
            JsonTokenType.String => reader.GetString(),
            JsonTokenType.Number => JsonElement.ParseValue(ref reader).GetRawText(),
            JsonTokenType.True => "true",
            JsonTokenType.False => "false",
            _ => throw new JsonException($"{reader.TokenType} where a text belongs"),
        };

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);

        public override string ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.GetString()!;

        public override void WriteAsPropertyName(Utf8JsonWriter writer, string value, JsonSerializerOptions options) =>
            writer.WritePropertyName(value);
    }

    private sealed class TreeConverter : JsonConverter<JsonObject>
    {
        public override JsonObject? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonNode.Parse(ref reader).toJsonObject();

        public override void Write(Utf8JsonWriter writer, JsonObject value, JsonSerializerOptions options) =>
            value.Node.WriteTo(writer, options);
    }

    /// <summary>Members that take anything: written by what they hold, read as a tree.</summary>
    private sealed class FreeFormConverter : JsonConverter<object>
    {
        public override object? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonNode.Parse(ref reader).toJsonObject();

        public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
        {
            if (value.GetType() == typeof(object)) writer.WriteRawValue("{}");
            else JsonSerializer.Serialize(writer, value, value.GetType(), options);
        }
    }

    /// <summary>An empty text for a number that may be missing means that it is.</summary>
    private sealed class OptionalNumberConverter<T> : JsonConverter<T?> where T : struct, IParsable<T>
    {
        public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.String) return JsonSerializer.Deserialize<T>(ref reader, options);
            var text = reader.GetString()!;
            if (text.Length == 0) return null;
            return T.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new JsonException("No number in a text");
        }

        public override void Write(Utf8JsonWriter writer, T? value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value!.Value, options);
    }
}
