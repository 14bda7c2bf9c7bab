/*
 * Saves the state of expeditions by map, together with three map indexes for the player as a
 * whole. The expeditions are written as strings and mirrored by a typed dictionary; the indexes
 * are plain text.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispExpeditionsData : SerializableData
{
    // By map.
    [JsonPropertyName("chl")] public Dictionary<string, string> ExpeditionsWithString = [];
    [JsonIgnore, MirroredIn(nameof(ExpeditionsWithString))] public Dictionary<string, WispExpeditionData> Expeditions = [];

    // Where the game starts.
    [JsonPropertyName("lp")] public string? LastSeenMapIndex;

    /// <summary>
    /// Null until set, as are the other two indexes.
    /// </summary>
    [JsonPropertyName("lami")] public string? LastActivatedMapIndex;
    [JsonPropertyName("lumi")] public string? LastUnlockedMapIndex;
}

public sealed class WispExpeditionData : SerializableData
{
    [JsonPropertyName("mi")] public string? MapIndex;
    [JsonPropertyName("mo")] public int MapOrder;
    [JsonPropertyName("st")] public int State;
    [JsonPropertyName("ct")] public long CompletedAt;
}
