using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispDailyGiftData : SerializableData
{
    // 0 to 7.
    [JsonPropertyName("d")] public int LastClaimedDay;

    // The day that waits to be taken; 0 for none.
    [JsonPropertyName("o")] public int OfferedDay;

    // Dates whose gift was taken, from today on: days since 1970. More than one only after a clock was ahead.
    [JsonPropertyName("t")] public List<int> TakenDates = [];
}
