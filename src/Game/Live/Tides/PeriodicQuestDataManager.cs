using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Tides;

/// <summary>Knows the weeks of tides, their days and their quests.</summary>
public sealed class PeriodicQuestDataManager : Manager
{
    [Inject] private readonly KeptDoors _keptDoors = null!;

    private PeriodicQuestEventCollection _content = new();
    private PeriodicQuestEventCollection _made = new();
    private long _madeUntil;
    private long _madeFrom;

    public override IReadOnlyList<IService?> GetDependencies() => [_keptDoors];

    /// <summary>By which it says what runs. Whoever follows the schedule sets it, so that nothing comes back with the clock.</summary>
    public Func<long> Now { get; set; } = Timestamp.GetServerTimeInSeconds;

    /// <summary>False if their table can't be read.</summary>
    public bool HasWeeks => _content.Events.Count > 0;

    /// <summary>Empty until the player has the level for it.</summary>
    public PeriodicQuestEventCollection GetCollection()
    {
        if (!IsOpen) return new();
        var now = Now();
        if (now >= _madeUntil || now < _madeFrom) MakeWeeks(now);
        return _made;
    }

    /// <summary>Also one that was long ago: what was done in it isn't forgotten.</summary>
    public PeriodicQuestEventData? GetEventData(int eventId) =>
        GetCollection().EventDict.GetValueOrDefault(eventId) ?? (IsOpen ? TideWeeks.Find(_content, eventId) : null);

    public PeriodicQuestGroupData? GetQuestGroupData(int eventId, int questGroupId) =>
        GetEventData(eventId)?.QuestGroupDict.GetValueOrDefault(questGroupId);

    public PeriodicQuestSetData? GetQuestSetData(int eventId, int questGroupId, int setId) =>
        GetQuestGroupData(eventId, questGroupId)?.QuestSetDict.GetValueOrDefault(setId);

    public PeriodicQuestData? GetQuestData(int eventId, int questGroupId, int setId, int questId) =>
        GetQuestSetData(eventId, questGroupId, setId)?.QuestList.Find(quest => quest.QuestId == questId);

    public bool Available(ILiveRow row) => row.Start <= Now() && Now() < row.End;
    public PeriodicQuestGroupData? GetAvailableQuestGroupData(PeriodicQuestEventData eventData) => eventData.QuestGroups.Find(Available);
    public PeriodicQuestGroupData? GetActiveQuestGroup(PeriodicQuestEventData eventData) => GetAvailableQuestGroupData(eventData);

    public PeriodicQuestGroupData? GetUpComingQuestGroupData(PeriodicQuestEventData eventData) =>
        eventData.QuestGroups.Find(group => group.StartDate > Now());

    /// <summary>Later ones, but not the one that begins when the given one ends.</summary>
    public List<PeriodicQuestGroupData> GetUpcomingQuestGroups(
        PeriodicQuestEventData currentEventData, PeriodicQuestGroupData currentQuestGroupData) =>
        currentEventData.QuestGroups.FindAll(group => group.StartDate > currentQuestGroupData.EndDate);

    public PeriodicQuestEventData? GetUpcomingEventData() => GetSortedEventList().Find(week => week.StartDate > Now());
    public List<PeriodicQuestEventData> GetSortedEventList() => GetCollection().Events;
    public List<PeriodicQuestGroupData> GetSortedQuestGroupList(PeriodicQuestEventData eventData) => eventData.QuestGroups;
    public List<PeriodicQuestSetData> GetSortedQuestSetList(PeriodicQuestGroupData questGroup) => questGroup.QuestSetList;
    public List<PeriodicQuestData> GetSortedQuestList(PeriodicQuestSetData questSet) => questSet.QuestList;

    protected override IEnumerator PreloadAssets() => ReadTable<PeriodicQuestEventCollection>(collection => _content = collection);

    private bool IsOpen => _keptDoors.IsOpen(LiveDoor.Tides, TideWeeks.Level);

    /// <summary>They hold until the running week ends: a game may run for long.</summary>
    private void MakeWeeks(long now)
    {
        _made = TideWeeks.Make(_content, now);
        var running = _made.Events.Find(week => week.StartDate <= now && now < week.EndDate);
        (_madeFrom, _madeUntil) = (running?.StartDate ?? now, running?.EndDate ?? now + 1);
    }
}
