/*
 * Keeps the animal buildings by map, and within a building its slots. In the file each map is one
 * JSON text in a dictionary; the typed dictionary beside it holds the same entries under the same
 * keys.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispAnimalBuildingsByMapData : SerializableData
{
    [JsonPropertyName("arm")] public Dictionary<string, string> AnimalBuildingsOfMapDictWithString = [];
    /// <summary>
    /// Not serialized itself: a change made here reaches the file only when the mirrors are
    /// written.
    /// </summary>
    [JsonIgnore, MirroredIn(nameof(AnimalBuildingsOfMapDictWithString))]
    public Dictionary<string, WispAnimalBuildingsOfMapData> AnimalBuildingsOfMapDict = [];
}

public sealed class WispAnimalBuildingsOfMapData : SerializableData
{
    [JsonPropertyName("ami")] public string? MapIndex;
    /// <summary>
    /// Only the outer dictionary is mirrored. Buildings and slots are plain nested lists within the
    /// map's text.
    /// </summary>
    [JsonPropertyName("arl")] public List<WispAnimalBuildingData> AnimalBuildings = [];
}

public sealed class WispAnimalBuildingData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("s")] public string? AnimalBuildingType;
    [JsonPropertyName("pl")] public List<WispAnimalSlotData> Slots = [];
}

public sealed class WispAnimalSlotData : SerializableData
{
    [JsonPropertyName("i")] public int SlotId;
    [JsonPropertyName("at")] public string? AnimalType;
    [JsonPropertyName("rit")] public int CompletedAmount;
    [JsonPropertyName("ris")] public int State;
}
