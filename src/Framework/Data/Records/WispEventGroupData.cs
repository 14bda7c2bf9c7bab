using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>The running group of map events and how far the player got.</summary>
public sealed class WispEventGroupData : SerializableData
{
    // Only patches of old saves read it.
    [JsonPropertyName("e")] public List<string> EventsWithString = [];
    [JsonIgnore, MirroredIn(nameof(EventsWithString))] public List<WispMapEventData> Events = [];

    [JsonPropertyName("sen")] public string? StarterEventName;
    [JsonPropertyName("cen")] public string? CurrentEventName;

    // By quest id, for all events of the group together.
    [JsonPropertyName("aqd")] public Dictionary<string, string> ActiveQuestDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(ActiveQuestDictWithString))] public Dictionary<string, WispEventQuestProgressData> ActiveQuestDict = [];

    // Quest id and whether it was finished or claimed.
    [JsonPropertyName("cqsd")] public Dictionary<string, int> CompletedQuestStateDict = [];

    // By event template.
    [JsonPropertyName("cmod")] public Dictionary<string, int> CurrentMapOrderDict = [];

    // By event template, a 64-bit number as text.
    [JsonPropertyName("lsdd")] public Dictionary<string, string> LastStartDateDict = [];
}

/// <summary>One event of a group, as old saves kept it.</summary>
public sealed class WispMapEventData : SerializableData
{
    [JsonPropertyName("etmpn")] public string? EventTemplateName;
    [JsonPropertyName("ecm")] public int CurrentMapOrder;
    [JsonPropertyName("elsd")] public string? LastStartDate;
    [JsonPropertyName("eq")] public List<WispEventQuestProgressData> Quests = [];
}

public sealed class WispEventQuestProgressData : SerializableData
{
    [JsonPropertyName("eqpi")] public int QuestId;
    [JsonPropertyName("eqs")] public int State;
    [JsonPropertyName("eqpt")] public List<WispEventQuestTaskProgressData> Tasks = [];
}

public sealed class WispEventQuestTaskProgressData : SerializableData
{
    [JsonPropertyName("etpi")] public int TaskId;
    [JsonPropertyName("etpp")] public int Progress;
}
