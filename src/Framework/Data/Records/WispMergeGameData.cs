/*
 * Saves the merge table: its tiles, the items found so far and the orders. The tiles are written
 * as strings, with a typed list that mirrors them outside the JSON; the other lists hold plain
 * numbers.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>
/// Check IsInitial before the other fields. A new instance has 0 there, so it counts as never saved
/// until that is changed, even if its lists are filled.
/// </summary>
public sealed class WispMergeGameData : SerializableData
{
    [JsonPropertyName("mte")] public List<string> MergeTileElementsWithString = [];
    [JsonIgnore, MirroredIn(nameof(MergeTileElementsWithString))] public List<WispMergeTileElementData> MergeTileElements = [];
    [JsonPropertyName("di")] public List<int> DiscoveredItems = [];
    [JsonPropertyName("aol")] public List<int> ActiveOrderList = [];
    [JsonPropertyName("coc")] public int CompletedOrderCount;
    [JsonPropertyName("tut")] public int IsTutorialComplete;

    // 0: nothing was ever saved, the rest of the record doesn't count.
    [JsonPropertyName("ii")] public int IsInitial;
}

public sealed class WispMergeTileElementData : SerializableData
{
    [JsonPropertyName("ci")] public int InstanceId;
    /// <summary>
    /// Several tiles can share this number; InstanceId is kept apart from it. In the exchange
    /// entries the same key holds TileId.
    /// </summary>
    [JsonPropertyName("ti")] public int DefinitionId;
    [JsonPropertyName("psx")] public int PositionX;
    [JsonPropertyName("psy")] public int PositionY;
    [JsonPropertyName("stt")] public int State;
    [JsonPropertyName("typ")] public int Type;
    [JsonPropertyName("ent")] public long EndTime;
    [JsonPropertyName("cnt")] public int Count;
    [JsonPropertyName("reqc")] public List<WispMergeTileExchangeData> MergeTileExchanges = [];
}

public sealed class WispMergeTileExchangeData : SerializableData
{
    [JsonPropertyName("ti")] public int TileId;
    [JsonPropertyName("cnt")] public int Count;
}
