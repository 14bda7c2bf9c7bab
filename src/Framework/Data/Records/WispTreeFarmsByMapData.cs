/*
 * Records the tree farms of each map with their position, bed, planted item and state. The maps
 * are saved as text under "fom", and the typed dictionary, paired with it by MirroredIn, stays out
 * of the JSON. A new farm entry starts with subtype 0 and so with nothing planted.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispTreeFarmsByMapData : SerializableData
{
    [JsonPropertyName("fom")] public Dictionary<string, string> TreeFarmsOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(TreeFarmsOfMapDictWithString))]
    public Dictionary<string, WispTreeFarmsOfMapData> TreeFarmsOfMapDict = [];
}

public sealed class WispTreeFarmsOfMapData : SerializableData
{
    /// <summary>
    /// Null if the JSON lacks it, whereas the list below is then empty.
    /// </summary>
    [JsonPropertyName("fmi")] public string? MapIndex;
    [JsonPropertyName("frl")] public List<WispTreeFarmData> TreeFarms = [];
}

public sealed class WispTreeFarmData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("tfpi")] public string? TreeFarmPostDefinitionId;
    [JsonPropertyName("tfb")] public string? TreeBedType;

    // 0 or -1: nothing planted.
    [JsonPropertyName("rit")] public int RanchItemSubType;

    [JsonPropertyName("tca")] public int CompletedAmount;
    [JsonPropertyName("tfs")] public int State;
}
