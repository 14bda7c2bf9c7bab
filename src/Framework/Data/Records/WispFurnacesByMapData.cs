/*
 * Saves furnace buildings and their progress, grouped by map. The JSON holds a dictionary of
 * strings, which MirroredIn ties to the typed dictionary; below that come one map's list of
 * furnaces and the slots of a furnace.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispFurnacesByMapData : SerializableData
{
    /// <summary>
    /// The productions record uses the same key, so the key alone doesn't tell which of the two a
    /// text belongs to.
    /// </summary>
    [JsonPropertyName("arm")] public Dictionary<string, string> FurnacesOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(FurnacesOfMapDictWithString))] public Dictionary<string, WispFurnacesOfMapData> FurnacesOfMapDict = [];
}

public sealed class WispFurnacesOfMapData : SerializableData
{
    [JsonPropertyName("ami")] public string? MapIndex;
    [JsonPropertyName("afl")] public List<WispFurnaceData> Furnaces = [];
}

public sealed class WispFurnaceData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("s")] public string? FurnaceBuildingType;
    [JsonPropertyName("pt")] public string? PrizeType;
    [JsonPropertyName("pr")] public int Progress;
    [JsonPropertyName("pc")] public int ProductCounter;
    /// <summary>
    /// An int, so the JSON must hold a number, not true or false.
    /// </summary>
    [JsonPropertyName("fr")] public int IsRestFree;

    // Written empty, never read.
    [JsonPropertyName("fl")] public List<WispFurnaceSlotData> Slots = [];
}

/// <summary>
/// Describes the entries of a list that is saved empty, so no values of it reach the save.
/// </summary>
public sealed class WispFurnaceSlotData : SerializableData
{
    [JsonPropertyName("i")] public int SlotId;
    [JsonPropertyName("a")] public int Amount;
    [JsonPropertyName("fs")] public int State;
}
