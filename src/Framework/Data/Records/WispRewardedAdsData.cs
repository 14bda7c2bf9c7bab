/*
 * Counts rewarded ads, as text entries in the JSON and as typed entries in memory, the two
 * dictionaries being paired by MirroredIn.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispRewardedAdsData : SerializableData
{
    // By placement, and all of them together.
    [JsonPropertyName("rac")] public Dictionary<string, string> RewardedAdCountsWithString = [];
    [JsonIgnore, MirroredIn(nameof(RewardedAdCountsWithString))] public Dictionary<string, WispRewardedAdCountData> RewardedAdCounts = [];
}

public sealed class WispRewardedAdCountData : SerializableData
{
    /// <summary>
    /// Stays 0 if the JSON lacks it.
    /// </summary>
    [JsonPropertyName("ac")] public int AdCount;
}
