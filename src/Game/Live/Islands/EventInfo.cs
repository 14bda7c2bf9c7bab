using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Live.Islands;

/// <summary>An event: its islands, what is to be done there, and what that brings.</summary>
public sealed class EventInfo : ILiveRow
{
    public int Id { get; set; }

    /// <summary>Saves know it by this name.</summary>
    public string TemplateName { get; set; } = "";
    public string TranslationKey { get; set; } = "";

    /// <summary>The key of a text.</summary>
    public string Description { get; set; } = "";

    /// <summary>The picture of its token, and part of the name of its own.</summary>
    public string ThumbnailName { get; set; } = "";

    /// <summary>The key of a text. Empty: see <see cref="GetTokenKey"/>.</summary>
    public string TokenName { get; set; } = "";
    public EventView View { get; set; } = new();
    public int UnlockLevel { get; set; }

    /// <summary>Server seconds, in the content seconds from the beginning of its turn.</summary>
    public long StartDate { get; set; }

    /// <summary>The first second in which it is over.</summary>
    public long EndDate { get; set; }

    /// <summary>Those that belong to no island of it.</summary>
    public List<EventQuestInfo> EventQuestInfos { get; set; } = [];

    /// <summary>By their order.</summary>
    public List<EventMapInfo> MapEventInfo { get; set; } = [];

    /// <summary>Gifts for tokens. Players find other energy there: see <see cref="EventInfoManager.GetFilteredRewardTrack"/>.</summary>
    public List<RewardTrackTarget> RewardTrack { get; set; } = [];

    /// <summary>Events that come in its time to whoever has done with it.</summary>
    public List<string> FollowingEventNames { get; set; } = [];

    /// <summary>What is different each time the island comes round.</summary>
    public List<EventVisit> Visits { get; set; } = [];

    // Found out by Init.
    public Dictionary<string, Dictionary<int, EventQuestInfo>> MapQuestInfosByMap { get; } = new(StringComparer.Ordinal);
    public Dictionary<int, EventQuestInfo> EventQuestInfosById { get; private set; } = [];

    /// <summary>Those of the event, then those of each island.</summary>
    public List<EventQuestInfo> AllQuests { get; private set; } = [];
    public Dictionary<int, EventQuestInfo> AllQuestsInfoById { get; private set; } = [];

    /// <summary>The small jobs that belong to no story.</summary>
    public List<EventQuestInfo> EventWideQuests { get; private set; } = [];

    long ILiveRow.Start => StartDate;
    long ILiveRow.End => EndDate;

    /// <exception cref="ArgumentException">Two quests have the same id.</exception>
    public void Init()
    {
        MapEventInfo = [.. MapEventInfo.OrderBy(map => map.Order)];
        EventQuestInfosById = EventQuestInfos.ToDictionary(quest => quest.QuestId);
        AllQuests = [.. EventQuestInfos, .. MapEventInfo.SelectMany(map => map.MapEventQuest)];
        AllQuestsInfoById = AllQuests.ToDictionary(quest => quest.QuestId);
        foreach (var quest in AllQuests)
            quest.DependentQuestIds = [.. AllQuests.Where(next => next.RequiredQuestIds.Contains(quest.QuestId))
                .Select(next => next.QuestId)];
        EventWideQuests = AllQuests.FindAll(quest => quest.IsEventWideQuest);
        MapQuestInfosByMap.Clear();
        foreach (var maps in MapEventInfo.GroupBy(map => map.TemplateName))
            MapQuestInfosByMap[maps.Key] = maps.SelectMany(map => map.MapEventQuest).ToDictionary(quest => quest.QuestId);
    }

    /// <summary>The key of what its tokens are called. Those without a name of their own have a common one.</summary>
    public string GetTokenKey() => TokenName == "" ? "EventTokenName.Default" : TokenName;

    public EventMapInfo? GetMapByOrder(int order) => MapEventInfo.Find(map => map.Order == order);

    /// <summary>None after the last one.</summary>
    public EventMapInfo? GetNextMap(EventMapInfo? map) =>
        PlaceOf(map) is >= 0 and var place ? MapEventInfo.ElementAtOrDefault(place + 1) : null;

    /// <summary>None before the first one.</summary>
    public EventMapInfo? GetPreviousMap(EventMapInfo? map) => PlaceOf(map) is > 0 and var place ? MapEventInfo[place - 1] : null;

    private int PlaceOf(EventMapInfo? map) => map == null ? -1 : MapEventInfo.FindIndex(other => other.TemplateName == map.TemplateName);
}

/// <summary>An island of an event.</summary>
public sealed class EventMapInfo : MapInfo
{
    /// <summary>For the log.</summary>
    public int Id { get; set; }

    /// <summary>For designers: the game doesn't read it.</summary>
    public string EventGroup { get; set; } = "";
    public List<EventQuestInfo> MapEventQuest { get; set; } = [];
}

/// <summary>Jobs and gifts that only some visits have. What no visit names, all of them have.</summary>
public sealed class EventVisit
{
    public List<int> QuestIds { get; set; } = [];
    public List<int> MilestoneIds { get; set; } = [];
}
