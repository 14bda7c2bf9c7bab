/*
 * Saves the farm buildings of the player, grouped by map. The outer dictionary is written as
 * strings, with a typed twin that the JSON leaves out; one map's record holds its farms in a plain
 * list.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispFarmsByMapData : SerializableData
{
    [JsonPropertyName("fom")] public Dictionary<string, string> FarmsOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(FarmsOfMapDictWithString))] public Dictionary<string, WispFarmsOfMapData> FarmsOfMapDict = [];
}

public sealed class WispFarmsOfMapData : SerializableData
{
    [JsonPropertyName("fmi")] public string? MapIndex;
    [JsonPropertyName("frl")] public List<WispFarmData> Farms = [];
}

public sealed class WispFarmData : SerializableData
{
    /// <summary>
    /// Id and position are saved together, so two farms with the same definition can still be told
    /// apart.
    /// </summary>
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("s")] public string? FarmBuildingType;

    // What grows there or grew there last; below 1: nothing ever did.
    [JsonPropertyName("rit")] public int ResourceItemType;

    [JsonPropertyName("fs")] public int State;
}
