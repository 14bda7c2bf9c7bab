using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>Everything unlocked once and for all, as "prefix_key".</summary>
public sealed class WispGeneralUnlocksData : SerializableData
{
    [JsonPropertyName("uids")] public List<string> UnlockIds = [];
}
