using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispBadgeData : SerializableData
{
    // How often each badge was set and not yet taken back.
    [JsonPropertyName("bdg")] public Dictionary<string, int> Badges = [];
}
