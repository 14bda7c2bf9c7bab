using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>Quests of the generic quest service.</summary>
public sealed class WispQuestsData : SerializableData
{
    // By quest id.
    [JsonPropertyName("qst")] public Dictionary<string, string> QuestsWithString = [];
    [JsonIgnore, MirroredIn(nameof(QuestsWithString))] public Dictionary<string, WispQuestItemData> Quests = [];

    // Quest id and final state.
    [JsonPropertyName("cqst")] public Dictionary<string, int> CompletedQuests = [];

    [JsonPropertyName("sqst")] public Dictionary<string, string> SerialQuestsWithString = [];
    [JsonIgnore, MirroredIn(nameof(SerialQuestsWithString))] public Dictionary<string, WispSerialQuestItemData> SerialQuests = [];
}

public sealed class WispQuestItemData : SerializableData
{
    [JsonPropertyName("id")] public int Id;

    // Written as 0, never read.
    [JsonPropertyName("typ")] public int TypeObsolete;

    [JsonPropertyName("qtyp")] public int QuestType;
    [JsonPropertyName("qstt")] public int QuestState;
    [JsonPropertyName("qrw")] public List<ExchangeData> Rewards = [];
    [JsonPropertyName("tsk")] public List<WispTaskItemData> Tasks = [];
}

public sealed class WispTaskItemData : SerializableData
{
    [JsonPropertyName("tskId")] public int TaskId;
    [JsonPropertyName("tstt")] public int TaskState;

    // Written as 0, never read.
    [JsonPropertyName("isc")] public int IsCompletedObsolete;

    [JsonPropertyName("tskc")] public List<WispTaskCounterData> TaskCounters = [];
}

public sealed class WispTaskCounterData : SerializableData
{
    [JsonPropertyName("key")] public string? Key;

    // A whole number as text.
    [JsonPropertyName("val")] public string? Value;
}

public sealed class WispSerialQuestItemData : SerializableData
{
    [JsonPropertyName("id")] public int Id;
    [JsonPropertyName("ia")] public int IsActivated;

    // Date and time as en-US writes them.
    [JsonPropertyName("at")] public string? ActivationTime;

    [JsonPropertyName("ie")] public int IsExpired;

    // Date and time as en-US writes them.
    [JsonPropertyName("et")] public string? ExpirationTime;
}
