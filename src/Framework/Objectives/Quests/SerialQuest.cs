/*
 * Describes series of quests as content rows, and indexes them for lookup. Once the list has been
 * deserialized, OnAfterDeserialize builds the maps by id and by name. PrepareSerialQuests then
 * needs those maps to put each quest into its series. Quests isn't part of the JSON, so until that
 * second step the searches through it find nothing.
 */
using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Objectives.Quests;

/// <summary>Quests that follow each other, perhaps within some days.</summary>
public sealed class SerialQuest
{
    public int Id { get; set; }
    public string? Name { get; set; }
    public string? Description { get; set; }
    public DateTime StartDate { get; set; }
    public DateTime EndDate { get; set; }

    /// <summary>Days; 0: as long as it takes.</summary>
    public int Duration { get; set; }

    public ExchangeData? Price { get; set; }

    /// <summary>Minutes after the end in which the gifts can still be bought.</summary>
    public int TimedOutDuration { get; set; }

    public List<ExchangeData> Rewards { get; set; } = [];
    [JsonIgnore] public List<Quest> Quests { get; } = [];

    public bool IsTimeLimitedQuest() => Duration > 0;
    /// <summary>
    /// Goes by the stored index, not by the place in the list: with indexes 1, 2 and 4, asking
    /// after 2 looks for 3 and gives null.
    /// </summary>
    public Quest? FindNextQuest(int questIndex) => Quests.Find(quest => quest.SerialQuestInfo?.Index == questIndex + 1);
}

[ContentTable("SerialQuests")]
public sealed class SerialQuestCollection : ISerializationHooks
{
    private readonly Dictionary<int, SerialQuest> _byId = [];
    private readonly Dictionary<string, SerialQuest> _byName = [];

    public List<SerialQuest> SerialQuestList { get; set; } = [];

    public void OnAfterDeserialize()
    {
        // Emptied first, so that the hook can run again on the same instance. Add throws on a
        // second series with the same id or name.
        _byId.Clear();
        _byName.Clear();
        foreach (var series in SerialQuestList)
        {
            _byId.Add(series.Id, series);
            _byName.Add(series.Name ?? "", series);
        }
    }

    public SerialQuest? FindSerialQuestById(int id) => _byId.GetValueOrDefault(id);
    public SerialQuest? FindSerialQuestByName(string name) => _byName.GetValueOrDefault(name);
    public SerialQuest? FindSerialQuestByQuestId(int questId) =>
        SerialQuestList.Find(series => series.Quests.Exists(quest => quest.Id == questId));

    /// <summary>Sorts the quests into their series, in the given order. Once.</summary>
    public void PrepareSerialQuests(IReadOnlyList<Quest> quests)
    {
        // Appends without clearing, so a second call would list the quests twice.
        foreach (var quest in quests)
        {
            // A quest without series info, or with an id below 1, stands alone and is passed over
            // silently. An unknown id is logged and its quest left out.
            if (quest.SerialQuestInfo is not { Id: >= 1 } info) continue;
            if (FindSerialQuestById(info.Id) is { } series) series.Quests.Add(quest);
            else App.Log(LogKind.Warning, "QuestCollection -->PrepareSerialQuests --> Couldn't find SerialQuestId --> " + info.Id);
        }
    }

    public void PrintAll()
    {
        foreach (var series in SerialQuestList)
        {
            App.Log(LogKind.Info, "SerialQuestName --> " + series.Name);
            foreach (var quest in series.Quests) App.Log(LogKind.Info, "\t\tSortedQuest-->" + quest.Name);
        }
    }
}
