using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Data;

/// <summary>Makes save records of what the backend answers, also those of other players.</summary>
public static class WispUtils
{
    /// <exception cref="System.Text.Json.JsonException">The data don't fit the record.</exception>
    public static T parse<T>(JsonObject? data) where T : SerializableData => (T)SaveJson.ReadRecord(data?.ToString(), typeof(T));
}
