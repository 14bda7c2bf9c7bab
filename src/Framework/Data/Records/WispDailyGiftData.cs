using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispDailyGiftData : SerializableData
{
    // 0 to 7.
    [JsonPropertyName("d")] public int LastClaimedDay;
}
