/*
 * Saves the items placed on the maps with their position and size. The outer dictionary is written
 * as strings, mirrored by a typed one that leads to one map's list of placements.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispMapPlacementsDictData : SerializableData
{
    /// <summary>
    /// The record of one map uses the same key for its list. They don't clash, being properties of
    /// different objects.
    /// </summary>
    [JsonPropertyName("mp")] public Dictionary<string, string> MapPlacementsWithString = [];
    [JsonIgnore, MirroredIn(nameof(MapPlacementsWithString))] public Dictionary<string, WispMapPlacementsData> MapPlacements = [];
}

public sealed class WispMapPlacementsData : SerializableData
{
    [JsonPropertyName("mi")] public string? MapIndex;
    [JsonPropertyName("mp")] public List<WispMapPlacementData> Placements = [];
}

public sealed class WispMapPlacementData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("w")] public int Width;
    [JsonPropertyName("h")] public int Height;

    // By name.
    [JsonPropertyName("mt")] public string? MapItemType;

    /// <summary>
    /// Text like the type above it, and null if the key is missing.
    /// </summary>
    [JsonPropertyName("mst")] public string? MapItemSubType;

    // Written as 0, never read.
    [JsonPropertyName("fl")] public int Flipped;
}
