/*
 * Saves the hit points left in encounters, grouped by map. The JSON gets a dictionary of strings,
 * and the typed dictionary that mirrors it leads to one list of encounters per map.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispEncountersByMapData : SerializableData
{
    [JsonPropertyName("em")] public Dictionary<string, string> EncountersOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(EncountersOfMapDictWithString))]
    public Dictionary<string, WispEncountersOfMapData> EncountersOfMapDict = [];
}

public sealed class WispEncountersOfMapData : SerializableData
{
    [JsonPropertyName("emi")] public string? MapIndex;
    [JsonPropertyName("ee")] public List<WispEncounterData> Encounters = [];
}

public sealed class WispEncounterData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    /// <summary>
    /// Reads as 0 if the key is missing, the same as a written 0.
    /// </summary>
    [JsonPropertyName("chp")] public int CurrentHP;
}
