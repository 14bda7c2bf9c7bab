using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Data;

/// <summary>Makes save records of what the backend answers, also those of other players, and the other way round.</summary>
public static class WispUtils
{
    private static readonly JsonSerializerOptions ShortOptions =
        new(SaveJson.Options) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };

    /// <exception cref="JsonException">The data don't fit the record.</exception>
    public static T parse<T>(JsonObject? data) where T : SerializableData => (T)parse(data, typeof(T));

    /// <inheritdoc cref="parse{T}"/>
    public static SerializableData parse(JsonObject? data, Type type) => SaveJson.ReadRecord(data?.ToString(), type);

    /// <summary>Without what is zero or missing.</summary>
    public static JsonObject? serialize(SerializableData record)
    {
        record.Serialize();
        return Json.toObject(JsonSerializer.Serialize(record, record.GetType(), ShortOptions));
    }

    /// <summary>
    /// A new object of that type with the stored fields of the other one, as they are. Of a record whose collections are stored as texts,
    /// <see cref="SerializableData.Clone"/> makes a whole copy.
    /// </summary>
    public static object? DeepCopy(object source, Type type) =>
        JsonSerializer.Deserialize(JsonSerializer.Serialize(source, source.GetType(), SaveJson.Options), type, SaveJson.Options);
}
