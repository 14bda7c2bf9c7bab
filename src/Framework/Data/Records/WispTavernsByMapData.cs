/*
 * Describes the taverns of each map: their slots, with recipe and rewards, and a reward track with
 * milestones. The outer record saves the maps as text under "tom"; MirroredIn pairs the typed
 * dictionary with it, and JsonIgnore keeps that one out. SaveJson.ReadRecord calls Parse on such a
 * record once it is deserialized.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispTavernsByMapData : SerializableData
{
    [JsonPropertyName("tom")] public Dictionary<string, string> TavernsOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(TavernsOfMapDictWithString))] public Dictionary<string, WispTavernsOfMapData> TavernsOfMapDict = [];
}

public sealed class WispTavernsOfMapData : SerializableData
{
    [JsonPropertyName("mi")] public string? MapIndex;
    [JsonPropertyName("tvs")] public List<WispTavernData> Taverns = [];
}

public sealed class WispTavernData : SerializableData
{
    [JsonPropertyName("id")] public string? MapItemDefinitionId;
    [JsonPropertyName("typ")] public string? Type;
    /// <summary>
    /// Stays an empty list if the JSON lacks it, but becomes null if the JSON says null outright.
    /// </summary>
    [JsonPropertyName("trm")] public List<WispTavernRewardTrackMilestoneData> RewardTrackMilestones = [];
    [JsonPropertyName("ts")] public List<WispTavernSlotData> Slots = [];
    /// <summary>
    /// One number for the whole track, while each milestone has a Target of its own.
    /// </summary>
    [JsonPropertyName("rtp")] public int RewardTrackProgress;
    [JsonPropertyName("ttc")] public int TotalCompleteCount;

    // Invariant date and time.
    [JsonPropertyName("obd")] public string? OpenedBeginDate;

    [JsonPropertyName("sta")] public int State;
    [JsonPropertyName("fr")] public int IsRestFree;
}

public sealed class WispTavernRewardTrackMilestoneData : SerializableData
{
    [JsonPropertyName("id")] public int Id;
    [JsonPropertyName("tar")] public int Target;
    [JsonPropertyName("rew")] public List<ExchangeData> Rewards = [];
}

public sealed class WispTavernSlotData : SerializableData
{
    [JsonPropertyName("id")] public int Id;
    [JsonPropertyName("t")] public string? FoodType;
    [JsonPropertyName("rps")] public List<ExchangeData> Recipe = [];
    [JsonPropertyName("rws")] public List<ExchangeData> Rewards = [];
    /// <summary>
    /// Separate from the tavern's State, though both are written as "sta".
    /// </summary>
    [JsonPropertyName("sta")] public int State;
}
