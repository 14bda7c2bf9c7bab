/*
 * Saves free-form states of single map items, grouped by map. The outer dictionary goes into the
 * JSON as strings, while the typed one is ignored and tied to it by MirroredIn.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispCustomStatesByMapData : SerializableData
{
    [JsonPropertyName("csm")] public Dictionary<string, string> CustomStatesOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(CustomStatesOfMapDictWithString))]
    public Dictionary<string, WispCustomStatesOfMapData> CustomStatesOfMapDict = [];
}

public sealed class WispCustomStatesOfMapData : SerializableData
{
    [JsonPropertyName("cmi")] public string? MapIndex;
    [JsonPropertyName("ccs")] public List<WispMapItemCustomStatesData> CustomStates = [];
}

public sealed class WispMapItemCustomStatesData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    /// <summary>
    /// Already text to text, so it is written as it stands and needs no string twin.
    /// </summary>
    [JsonPropertyName("cs")] public Dictionary<string, string> CustomStates = [];
}
