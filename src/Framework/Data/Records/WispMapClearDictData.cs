/*
 * Saves what has been cleared on the maps. The outer dictionary is written as strings with a typed
 * twin; one map's record splits its cleared ground into rectangles, single positions and items
 * that are cleared in part.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispMapClearDictData : SerializableData
{
    [JsonPropertyName("mc")] public Dictionary<string, string> MapClearsWithString = [];
    [JsonIgnore, MirroredIn(nameof(MapClearsWithString))] public Dictionary<string, WispMapClearData> MapClears = [];
}

public sealed class WispMapClearData : SerializableData
{
    [JsonPropertyName("mi")] public string? MapIndex;

    // Rectangles that are cleared as a whole.
    [JsonPropertyName("mcc")] public List<WispClearedChunkData> ClearedChunks = [];

    /// <summary>
    /// Single positions, next to the rectangles: whether a place is cleared can depend on either
    /// list.
    /// </summary>
    [JsonPropertyName("mcp")] public List<WispClearedPositionData> ClearedPositions = [];
    [JsonPropertyName("mpcp")] public List<WispPartiallyClearedPositionData> PartiallyClearedPositions = [];
}

/// <summary>
/// One entry stands for a whole area: Width 4 and Height 2 cover 4 * 2 = 8 positions.
/// </summary>
public sealed class WispClearedChunkData : SerializableData
{
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("w")] public int Width;
    [JsonPropertyName("h")] public int Height;
}

public sealed class WispClearedPositionData : SerializableData
{
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
}

public sealed class WispPartiallyClearedPositionData : SerializableData
{
    /// <summary>
    /// Tells which item the entry is for; the position can't, as it is written as 0.
    /// </summary>
    [JsonPropertyName("mdid")] public string? MapItemDefinitionId;

    // Both are written as 0. Only patches of old saves read them.
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;

    // Written empty, never read.
    [JsonPropertyName("mt")] public string? MapItemType;

    // Written empty, never read.
    [JsonPropertyName("mst")] public string? MapItemSubType;

    [JsonPropertyName("e")] public int SpentEnergy;
    [JsonPropertyName("cc")] public int ClearCount;
    /// <summary>
    /// Rewards already handed out while the item is still being cleared; losing them would lose
    /// track of what the player has had.
    /// </summary>
    [JsonPropertyName("pxd")] public List<ExchangeData> PartiallyGivenBaseRewards = [];
}
