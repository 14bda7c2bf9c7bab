/*
 * Saves production buildings with their stage, slots and output counts, grouped by map. The outer
 * dictionary is written as strings, and MirroredIn ties it to the typed one. One map's record
 * lists its buildings, which nest their slots and counts as plain lists.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispProductionsByMapData : SerializableData
{
    [JsonPropertyName("arm")] public Dictionary<string, string> ProductionsOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(ProductionsOfMapDictWithString))]
    public Dictionary<string, WispProductionsOfMapData> ProductionsOfMapDict = [];
}

public sealed class WispProductionsOfMapData : SerializableData
{
    [JsonPropertyName("ami")] public string? MapIndex;
    [JsonPropertyName("arl")] public List<WispProductionData> Productions = [];
}

/// <summary>
/// PartialProgress can be null even though a new instance starts with one, so check it before use.
/// </summary>
public sealed class WispProductionData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("s")] public string? ProductionBuildingType;
    [JsonPropertyName("l")] public int Stage;
    [JsonPropertyName("pl")] public List<WispProductionSlotData> Slots = [];
    [JsonPropertyName("prl")] public List<WispProductionCountData> ProductionCounts = [];

    // None when a new workshop is first saved.
    [JsonPropertyName("pp")] public WispPartialProgressData? PartialProgress = new();
}

/// <summary>
/// A new instance has ProducingStartOrder 0, not -1, so a slot outside the queue needs it set.
/// </summary>
public sealed class WispProductionSlotData : SerializableData
{
    [JsonPropertyName("i")] public int SlotId;

    // Place in the building's queue, -1 outside of it.
    [JsonPropertyName("pso")] public int ProducingStartOrder;

    [JsonPropertyName("rit")] public int ResourceItemType;
    [JsonPropertyName("pa")] public int ProductionAmount;
    [JsonPropertyName("ris")] public int State;
    /// <summary>
    /// A yes or no kept as a number; the JSON can't hold true or false here.
    /// </summary>
    [JsonPropertyName("bf")] public int IsProductionMultiplierActivated;
}

/// <summary>
/// Entries sit in a list, not a dictionary, so nothing here stops two with the same ProductionType.
/// </summary>
public sealed class WispProductionCountData : SerializableData
{
    [JsonPropertyName("t")] public int ProductionType;
    [JsonPropertyName("c")] public int ProducedCount;
}
