using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>
/// What features remember as done or unlocked, as "prefix_key"; some of it is taken back. Buildings are "MapItem_map/id"; the saves that
/// former patches mend have them without the map.
/// </summary>
public sealed class WispGeneralUnlocksData : SerializableData
{
    [JsonPropertyName("uids")] public List<string> UnlockIds = [];
}
