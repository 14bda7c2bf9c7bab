/*
 * Converts between JSON and values declared only as object. Read picks the type by the token and
 * hands arrays and objects back to the serializer with the same options. Write handles common
 * simple values and dictionaries itself, and leaves the rest to WriteByType, which goes by the
 * runtime type.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Core.Files;

/// <summary>
/// Values whose type nobody declared, such as the extra fields of log records. Read, they are texts, whole numbers,
/// numbers, booleans, lists and dictionaries. What JSON can't hold is written as its text.
/// </summary>
internal sealed class FreeValueConverter : JsonConverter<object>
{
    public override object? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.Null: return null;
            case JsonTokenType.True: return true;
            case JsonTokenType.False: return false;
            case JsonTokenType.String: return reader.GetString();
            // 5 becomes a long; 5.5, or a whole number too large for a long, becomes a double.
            case JsonTokenType.Number: return reader.TryGetInt64(out var whole) ? (object)whole : reader.GetDouble();
            case JsonTokenType.StartArray: return JsonSerializer.Deserialize<List<object?>>(ref reader, options);
            default: return JsonSerializer.Deserialize<Dictionary<string, object?>>(ref reader, options);
        }
    }

    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
    {
        switch (value)
        {
            case string text:
                writer.WriteStringValue(text);
                break;
            case int number:
                writer.WriteNumberValue(number);
                break;
            case long number:
                writer.WriteNumberValue(number);
                break;
            case bool isTrue:
                writer.WriteBooleanValue(isTrue);
                break;
            case IDictionary dictionary:
                writer.WriteStartObject();
                foreach (DictionaryEntry entry in dictionary)
                {
                    writer.WritePropertyName(Convert.ToString(entry.Key, CultureInfo.InvariantCulture)!);
                    // Null is caught here because Write would pass it to WriteByType, where
                    // GetType throws.
                    if (entry.Value == null) writer.WriteNullValue();
                    else Write(writer, entry.Value, options);
                }
                writer.WriteEndObject();
                break;
            default:
                WriteByType(writer, value, options);
                break;
        }
    }

    private static void WriteByType(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
    {
        string json;
        try
        {
            // Serialized to a text first, so a failure halfway leaves nothing unfinished in the
            // writer and the catch can still write a string. A bare object is answered with {}
            // because its runtime type is object again, which would lead back to this converter
            // without end.
            json = value.GetType() == typeof(object) ? "{}" : JsonSerializer.Serialize(value, value.GetType(), options);
        }
        catch (Exception e) when (e is NotSupportedException or JsonException or InvalidOperationException or ArgumentException)
        {
            writer.WriteStringValue(value.ToString());
            return;
        }
        // The serializer has just produced this text, so checking it again would only cost time.
        writer.WriteRawValue(json, skipInputValidation: true);
    }
}
