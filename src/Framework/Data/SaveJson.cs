using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data;

/// <summary>The JSON of the save: every member in declaration order, nulls and zeros too, no indentation.</summary>
public static class SaveJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Converters = { new FractionConverter() },
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    /// <exception cref="JsonException">The text is no JSON, doesn't fit the type or is "null".</exception>
    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException($"No {typeof(T).Name} in \"null\"");

    /// <summary>
    /// A record from its JSON. An empty text, "null" and "[]", which the backend sends for "nothing", give an empty record.
    /// </summary>
    public static SerializableData ReadRecord(string? text, Type type)
    {
        var record = string.IsNullOrWhiteSpace(text) || text is "null" or "[]"
            ? SerializableData.Create(type)
            : (SerializableData)JsonSerializer.Deserialize(text, type, Options)!;
        record.Parse();
        return record;
    }

    /// <summary>Never as a whole number, but as "1.0", so that readers of the file know that it may have a fraction.</summary>
    internal static void WriteFraction<T>(Utf8JsonWriter writer, T value) where T : IFloatingPointIeee754<T>
    {
        // JSON has no word for "not a number", and one broken angle mustn't cost the save.
        var text = (T.IsFinite(value) ? value : T.Zero).ToString("R", CultureInfo.InvariantCulture);
        writer.WriteRawValue(text.AsSpan().IndexOfAny('.', 'E') < 0 ? text + ".0" : text, skipInputValidation: true);
    }

    /// <summary>A fraction that was written as a text. The comma of other languages isn't taken for one between thousands.</summary>
    internal static T ReadFraction<T>(string? text) where T : IFloatingPointIeee754<T> =>
        T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new JsonException(); // the serializer adds what is wrong and where

    private sealed class FractionConverter : JsonConverter<float>
    {
        public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String ? ReadFraction<float>(reader.GetString()) : reader.GetSingle();

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) => WriteFraction(writer, value);
    }
}
