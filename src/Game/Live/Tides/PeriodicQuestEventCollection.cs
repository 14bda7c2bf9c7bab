using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Tides;

/// <summary>
/// Weeks of small daily quests. In the content stands one week, from which <see cref="TideWeeks"/> makes those of the calendar.
/// </summary>
[ContentTable("PeriodicQuestEvents")]
public sealed class PeriodicQuestEventCollection : ISerializationHooks
{
    /// <summary>By their start.</summary>
    public List<PeriodicQuestEventData> Events { get; set; } = [];
    public Dictionary<int, PeriodicQuestEventData> EventDict { get; private set; } = [];

    /// <exception cref="ArgumentException">Two events have the same id.</exception>
    public void OnAfterDeserialize()
    {
        Events = [.. Events.OrderBy(week => week.StartDate)];
        EventDict = Events.ToDictionary(week => week.Id);
        foreach (var week in Events) week.Index();
    }
}

/// <summary>A week. Times are server seconds, in the content seconds from its start.</summary>
public sealed class PeriodicQuestEventData : ILiveRow
{
    public int Id { get; set; }
    public long StartDate { get; set; }
    public long EndDate { get; set; }
    public string TemplateName { get; set; } = "";
    public string TranslationKey { get; set; } = "";
    public string Description { get; set; } = "";
    public string ThumbnailName { get; set; } = "";

    /// <summary>The picture of its token, if it has any.</summary>
    public string TokenName { get; set; } = "";

    /// <summary>By their start.</summary>
    public List<PeriodicQuestGroupData> QuestGroups { get; set; } = [];
    public List<RewardTrackTarget> RewardTrack { get; set; } = [];
    public Dictionary<int, PeriodicQuestGroupData> QuestGroupDict { get; } = [];

    long ILiveRow.Start => StartDate;
    long ILiveRow.End => EndDate;

    /// <summary>Call it when the groups are in. The first one with an id counts.</summary>
    public void Index()
    {
        QuestGroups = [.. QuestGroups.OrderBy(group => group.StartDate)];
        QuestGroupDict.Clear();
        foreach (var group in QuestGroups)
        {
            QuestGroupDict.TryAdd(group.Id, group);
            group.Index();
        }
    }
}

/// <summary>The quests of a day.</summary>
public sealed class PeriodicQuestGroupData : ILiveRow
{
    public int Id { get; set; }
    public long StartDate { get; set; }
    public long EndDate { get; set; }

    /// <summary>By priority. The player gets one quest of each.</summary>
    public List<PeriodicQuestSetData> QuestSetList { get; set; } = [];
    public Dictionary<int, PeriodicQuestSetData> QuestSetDict { get; } = [];

    long ILiveRow.Start => StartDate;
    long ILiveRow.End => EndDate;

    internal void Index()
    {
        QuestSetList = [.. QuestSetList.OrderBy(set => set.Priority)];
        QuestSetDict.Clear();
        foreach (var set in QuestSetList)
        {
            QuestSetDict.TryAdd(set.Id, set);
            set.QuestList = [.. set.QuestList.OrderBy(quest => quest.Priority)];
        }
    }
}

/// <summary>Quests of which one is handed out: the first that suits the player.</summary>
public sealed class PeriodicQuestSetData
{
    public int Id { get; set; }
    public int Priority { get; set; }
    public List<PeriodicQuestData> QuestList { get; set; } = [];
}

public sealed class PeriodicQuestData : BaseQuestInfo
{
    public int Priority { get; set; }

    /// <summary>See <see cref="TaskRequirementConstants"/>.</summary>
    public KeyValueParameters Requirements { get; set; } = new();
}

/// <summary>What a quest may ask of the player before it is handed out.</summary>
public static class TaskRequirementConstants
{
    /// <summary>Everybody is treated alike: it is met by all.</summary>
    public const string IsPayer = "IsPayer";
    public const string MinLevel = "MinLevel";
}
