using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispPeriodicQuestEventData : SerializableData
{
    [JsonPropertyName("ei")] public int CurrentEventId;

    // 1 while the event runs.
    [JsonPropertyName("es")] public int EventStatus;

    [JsonPropertyName("gi")] public int CurrentGroupId;

    // First the open ones, then the finished ones.
    [JsonPropertyName("aq")] public List<string> ActiveQuestsWithString = [];
    [JsonIgnore, MirroredIn(nameof(ActiveQuestsWithString))] public List<WispPeriodicQuestData> ActiveQuests = [];

    // Of groups that have ended.
    [JsonPropertyName("oq")] public List<string> OldQuestsWithString = [];
    [JsonIgnore, MirroredIn(nameof(OldQuestsWithString))] public List<WispPeriodicQuestData> OldQuests = [];
}

public sealed class WispPeriodicQuestData : SerializableData
{
    [JsonPropertyName("gi")] public int GroupId;
    [JsonPropertyName("si")] public int SetId;

    // Until the player has seen it.
    [JsonPropertyName("in")] public int IsNew;

    [JsonPropertyName("pqp")] public WispStoryQuestProgressData StoryQuestProgress = new();
}

/// <summary>Belongs to the format, as does the set below, but no record holds one.</summary>
public sealed class WispPeriodicQuestGroupData : SerializableData
{
    [JsonPropertyName("qgi")] public string? QuestGroupId;
    [JsonPropertyName("qs")] public Dictionary<string, string> PeriodicQuestSetDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(PeriodicQuestSetDictWithString))]
    public Dictionary<string, WispPeriodicQuestSetData> PeriodicQuestSetDict = [];
}

public sealed class WispPeriodicQuestSetData : SerializableData
{
    [JsonPropertyName("qsi")] public string? QuestSetId;
    [JsonPropertyName("pq")] public List<string> PeriodicQuestProgressWithString = [];
    [JsonIgnore, MirroredIn(nameof(PeriodicQuestProgressWithString))] public List<WispStoryQuestProgressData> PeriodicQuestProgress = [];
}
