using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispDailyGiftData : SerializableData
{
    // 0 to 7.
    [JsonPropertyName("d")] public int LastClaimedDay;

    // The day that waits to be taken; 0 for none.
    [JsonPropertyName("o")] public int OfferedDay;

    // On which a gift has come: days since 1970, the latest ones.
    [JsonPropertyName("t")] public List<int> GiftDates = [];

    // On which a present for coming back has come: days since 1970.
    [JsonPropertyName("c")] public List<int> ComebackDates = [];
}
