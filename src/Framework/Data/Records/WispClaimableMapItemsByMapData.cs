/*
 * Saves how often map items were claimed, with and without a booster, grouped by map. The grouping
 * is written as strings; the typed dictionary is their ignored twin.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispClaimableMapItemsByMapData : SerializableData
{
    [JsonPropertyName("cmm")] public Dictionary<string, string> ClaimableMapItemsOfMapWithString = [];
    [JsonIgnore, MirroredIn(nameof(ClaimableMapItemsOfMapWithString))]
    public Dictionary<string, WispClaimableMapItemsOfMapData> ClaimableMapItemsOfMap = [];
}

public sealed class WispClaimableMapItemsOfMapData : SerializableData
{
    [JsonPropertyName("cm")] public string? MapIndex;
    [JsonPropertyName("cmi")] public List<WispClaimableMapItemData> ClaimableMapItems = [];
}

/// <summary>
/// A new instance has BoosterId 0, not the -1 that means none, so an entry without a booster needs
/// it set.
/// </summary>
public sealed class WispClaimableMapItemData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("c")] public int ClaimCount;

    // -1: none.
    [JsonPropertyName("bi")] public int BoosterId;

    [JsonPropertyName("bc")] public int BoosterClaimCount;
}
