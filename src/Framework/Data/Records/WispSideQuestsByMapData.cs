/*
 * Tracks side quest progress on three levels: map, quest and task. The outermost record saves each
 * map as text under "qm" and keeps the typed dictionary, paired with it by MirroredIn, out of the
 * JSON.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispSideQuestsByMapData : SerializableData
{
    [JsonPropertyName("qm")] public Dictionary<string, string> SideQuestsOfMapDictWithString = [];
    [JsonIgnore, MirroredIn(nameof(SideQuestsOfMapDictWithString))]
    public Dictionary<string, WispSideQuestsOfMapData> SideQuestsOfMapDict = [];
}

public sealed class WispSideQuestsOfMapData : SerializableData
{
    [JsonPropertyName("mqp")] public List<WispMapSideQuestProgressData> Quests = [];
    [JsonPropertyName("mi")] public string? MapIndex;

    // 1 when every side quest of the map is done.
    [JsonPropertyName("c")] public int IsCompleted;
}

public sealed class WispMapSideQuestProgressData : SerializableData
{
    [JsonPropertyName("mqi")] public int QuestId;
    /// <summary>
    /// Shares the name "mqtp" with a task's Progress: here it is an array, there a number.
    /// </summary>
    [JsonPropertyName("mqtp")] public List<WispMapSideQuestTaskProgressData> Tasks = [];
    /// <summary>
    /// A number, so a JSON true or false would fail to read.
    /// </summary>
    [JsonPropertyName("c")] public int IsCompleted;
}

public sealed class WispMapSideQuestTaskProgressData : SerializableData
{
    [JsonPropertyName("mqti")] public int TaskId;
    [JsonPropertyName("mqtp")] public int Progress;
}
