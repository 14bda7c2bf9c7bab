/*
 * Saves mine buildings and the rewards that wait in them, grouped by map. The outer dictionary is
 * written as strings and mirrored by a typed one; one map's record lists its mines, and these list
 * their waiting slots.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispMinesByMapData : SerializableData
{
    [JsonPropertyName("mom")] public Dictionary<string, string> MinesOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(MinesOfMapDictWithString))] public Dictionary<string, WispMinesOfMapData> MinesOfMapDict = [];
}

public sealed class WispMinesOfMapData : SerializableData
{
    [JsonPropertyName("mmi")] public string? MapIndex;
    [JsonPropertyName("mns")] public List<WispMineData> Mines = [];
}

public sealed class WispMineData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("x")] public int X;
    [JsonPropertyName("y")] public int Y;
    [JsonPropertyName("s")] public string? MineBuildingType;

    // Drawn and not yet claimed.
    [JsonPropertyName("mwr")] public List<WispMineEquipmentSlotData> WaitingClaimsRewards = [];
}

/// <summary>
/// One slot can hold several rewards, and Order is saved with them rather than left to the place in
/// the list.
/// </summary>
public sealed class WispMineEquipmentSlotData : SerializableData
{
    [JsonPropertyName("o")] public int Order;
    [JsonPropertyName("mer")] public List<ExchangeData> Rewards = [];
}
