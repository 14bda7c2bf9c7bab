using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispStoryQuestsData : SerializableData
{
    // The active ones.
    [JsonPropertyName("sqq")] public List<string> QuestsWithString = [];
    [JsonIgnore, MirroredIn(nameof(QuestsWithString))] public List<WispStoryQuestProgressData> Quests = [];

    // Only patches of old saves read it.
    [JsonPropertyName("sqc")] public List<int> FinishedQuests = [];

    // Quest id, as text and as number.
    [JsonPropertyName("sqcd")] public Dictionary<string, int> FinishedQuestsDict = [];

    // The names of the scenes that the player has heard, in that order. None in former saves.
    [JsonPropertyName("sqh")] public List<string> HeardScenes = [];

    // The names of those that were never played, as their quests lay behind the player. None in former saves.
    [JsonPropertyName("sqo")] public List<string> PassedOverScenes = [];
}

public sealed class WispStoryQuestProgressData : SerializableData
{
    [JsonPropertyName("sqpi")] public int QuestId;
    [JsonPropertyName("sqpt")] public List<WispStoryQuestTaskProgressData> Tasks = [];
}

public sealed class WispStoryQuestTaskProgressData : SerializableData
{
    [JsonPropertyName("stpi")] public int TaskId;
    [JsonPropertyName("stpp")] public int Progress;
}
