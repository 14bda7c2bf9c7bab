/*
 * Follows the calendar of the weeks and of their days, and moves the player's progress along with
 * it. Two schedules, one of weeks and one of the days in the week taken up, call OnWeekTurned and
 * OnDayTurned; these expire what ran and take up what runs now, and signals tell the rest of the
 * game. Week, day and progress lie in TideBook, from which PeriodicQuestHandler hands out quests.
 * InitializeManager must load the book before the schedules begin, since they go on from the
 * stored week and day.
 */
using System.Collections;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Tides;

/// <summary>
/// The tides: small quests that come and go with the day. It knows the running week and day and what the player has of them;
/// <see cref="PeriodicQuestHandler"/> hands them out and counts.
/// </summary>
public sealed class PeriodicQuestManager : Manager, IPeriodicQuestManager, IDataResettable
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly PeriodicQuestDataManager _periodicQuestDataManager = null!;
    [Inject] private readonly TideBook _book = null!;
    [Inject] private readonly PeriodicQuestHandler _periodicQuestHandler = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly LiveSchedule<PeriodicQuestEventData> _weeks;
    private readonly LiveSchedule<PeriodicQuestGroupData> _days;
    private FormerTurns<WispPeriodicQuestEventData> _former = null!; // set by InitializeManager

    public PeriodicQuestManager()
    {
        // The rows are asked for through lambdas: the injected fields are still null while the
        // constructor runs, and the days change with the week in the book.
        _weeks = new(() => _periodicQuestDataManager.GetSortedEventList(), OnWeekTurned);
        _days = new(() => _book.Week?.QuestGroups ?? [], OnDayTurned);
    }

    public PeriodicQuestEventModel EventModel => _book.Progress;

    /// <summary>There is something to do and to see.</summary>
    public bool EventActive => _book.IsActive;
    public float SecondsToEventEnd => _weeks.SecondsLeft;

    /// <summary>No other week begins when this one ends. Else players notice nothing of its end.</summary>
    public bool IsPauseAhead => _weeks.Next?.StartDate != _weeks.Running?.EndDate;
    public float SecondsToQuestGroupEnd => _days.SecondsLeft;
    public bool EventDataAvailable => _book.Week != null;
    public bool QuestGroupDataAvailable => _book.Day != null;
    public int ActiveNewBadgedQuestCount => EventModel.ActiveUnfinishedQuestModels.Count(quest => quest.IsNew);

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_dataManager, _periodicQuestDataManager, _inventoryManager, _remoteConfig];

    public PeriodicQuestEventData? GetCurrentEventData() => _book.Week;
    public PeriodicQuestGroupData? GetCurrentQuestGroupData() => _book.Day;
    public List<PeriodicQuestModel> GetActiveUnfinishedQuests() => EventModel.ActiveUnfinishedQuestModels;
    public int GetQuestGroupQuestSize() => _book.Day?.QuestSetList.Count ?? 0;
    public int GetActiveQuestLimit() => PeriodicQuestHandler.ActiveQuestLimit;
    public int GetTotalEventTokens() => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.PeriodicQuestEventToken);
    public string GetCurrentEventTokenName() => _book.Week?.TokenName ?? "";

    public void SetConfiguration() => _book.IsSwitchedOn = _remoteConfig.GetBool("periodic_quest_event_enabled", false);
    public void SetEventStatus(bool isActive) => EventModel.SetStatus(isActive);

    /// <summary>Looks whether another week runs by now.</summary>
    public void CheckEvent() => _weeks.Look();

    public void CheckQuestGroup()
    {
        if (EventActive) _days.Look();
    }

    public bool TrySetAvailableEvent()
    {
        if (_weeks.Running is not { } week) return false;
        // Progress and tokens of the week before are put by first, because Reset clears both. A
        // fresh model has the id -1 and is not kept.
        if (EventModel.CurrentEventId > 0) _former.Keep(EventModel.CurrentEventId, EventModel.ConvertToWisp(), GetTotalEventTokens());
        Reset();
        if (_former.TakeUp(week.Id) is var (record, tokens))
        {
            _book.Progress = new(record, _periodicQuestDataManager);
            // The day is begun anew further on, so the quests wait among the old ones until
            // TakeUpGroup fetches those of the day that runs.
            EventModel.MakeActiveGroupOld();
            _inventoryManager.SetValue(ExchangeType.Score, ScoreType.PeriodicQuestEventToken, tokens);
        }

        (_book.Week, EventModel.CurrentEventId) = (week, week.Id);
        SetEventStatus(true); // the button asks for it when the day begins
        OnEventActivated();
        return true;
    }

    public void OnEventActivated()
    {
        _days.Begin(0); // anew, even if this day has begun before
        // If a day runs, Begin has already put it in the book through OnDayTurned. Before the
        // first day or between two, Next is there but the book has no day, so the week stays
        // active and the signal below isn't fired.
        if (_days is { Running: null, Next: null })
        {
            OnAllQuestGroupsEnd(); // the player comes after the last day
            return;
        }

        if (QuestGroupDataAvailable) _signalBus.Fire<PeriodicQuestEventActivatedSignal>();
    }

    public void OnEventExpired()
    {
        _signalBus.Fire(new PeriodicQuestEventExpiredSignal(EventModel.CurrentEventId));
        EndCurrentEvent();
    }

    public void EndCurrentEvent()
    {
        // CurrentEventId stays as it is, so the signal can name the week and TrySetAvailableEvent
        // can later put its progress by under that id.
        SetEventStatus(false);
        EventModel.MakeActiveGroupOld();
        Save();
        _signalBus.Fire(new PeriodicQuestEventEndSignal(EventModel.CurrentEventId));
    }

    public void OnNoMoreNewEvent() => _signalBus.Fire<PeriodicQuestNoMoreNewEventSignal>();

    public bool TrySetAvailableQuestGroup()
    {
        if (_days.Running is not { } day) return false;
        // Away first, then back: if the same day is taken up again, its quests return with their
        // progress. The day must be in the book before OnQuestGroupActivated, as CheckNewQuests
        // takes its sets from there.
        EventModel.MakeActiveGroupOld();
        EventModel.TakeUpGroup(day.Id);
        (_book.Day, EventModel.CurrentQuestGroupId) = (day, day.Id);
        OnQuestGroupActivated();
        return true;
    }

    public void OnQuestGroupActivated()
    {
        _periodicQuestHandler.CheckNewQuests();
        Save();
        _signalBus.Fire(new PeriodicQuestGroupActivatedSignal(EventModel.CurrentQuestGroupId));
    }

    public void OnQuestGroupExpired() => _signalBus.Fire(new PeriodicQuestGroupExpiredSignal(EventModel.CurrentQuestGroupId));

    public void OnAllQuestGroupsEnd()
    {
        _signalBus.Fire<PeriodicQuestAllGroupsEndSignal>();
        EndCurrentEvent();
    }

    /// <summary>Nothing is left of the week before, its tokens neither.</summary>
    public void Reset()
    {
        (_book.Progress, _book.Day) = (new(), null);
        _inventoryManager.SetValue(ExchangeType.Score, ScoreType.PeriodicQuestEventToken, 0);
        Save();
    }

    public IEnumerator ResetData()
    {
        // After Reset the event id is -1, so TrySetAvailableEvent doesn't put the cleared progress
        // by as a former week.
        Reset();
        if (_book.IsSwitchedOn) TrySetAvailableEvent();
        yield break;
    }

    public override void LoadData()
    {
        if (_book.SavedWeek is not { } week) return;
        _weeks.Recall(TideWeeks.StartOf(week));
        _book.Load();
    }

    public override void SaveData(bool isImmediate) => _book.Save(isImmediate);

    protected override bool IsUseAssetLoader => false;

    protected override IEnumerator InitializeManager()
    {
        _periodicQuestDataManager.Now = () => _weeks.Now;
        _former = new(_dataManager, "tides");
        LoadData();
        SetConfiguration();
        _book.IsKept = true;
        SetManagerReady(); // from here on everything is saved
        // Switched off, the stored progress has been loaded, but the schedules aren't started
        // here.
        if (!_book.IsSwitchedOn) yield break;

        // The start of the stored week marks it as begun already; 0 stands for none. If another
        // week runs, OnWeekTurned takes it up, for which _former must exist by now.
        _weeks.Begin(_book.Week?.StartDate ?? 0);
        if (EventActive)
        {
            // If a week was taken up just now, its day is in the book as well and goes on from
            // here instead of beginning twice.
            _days.Begin(_book.Day?.StartDate ?? 0);
            _periodicQuestHandler.CheckNewQuests();
        }
        Listen<LevelChangedSignal>(CheckEvent); // they begin with a level
        StartRoutine(_weeks.Follow());
        StartRoutine(_days.Follow());
    }

    private void OnWeekTurned(PeriodicQuestEventData? week)
    {
        // A week that ended with its last day has the status 0 and doesn't expire a second time.
        // If no week runs but one is still to come, nothing more is told.
        if (EventModel.HasActiveEvent) OnEventExpired();
        if (week != null) TrySetAvailableEvent();
        else if (_weeks.Next == null) OnNoMoreNewEvent();
    }

    /// <summary>In a pause between two days the quests of the first one can still be done.</summary>
    private void OnDayTurned(PeriodicQuestGroupData? day)
    {
        // When no day is left, the whole week ends with this one, even if its own EndDate lies
        // later.
        if (EventModel.HasActiveQuestGroup) OnQuestGroupExpired();
        if (day != null) TrySetAvailableQuestGroup();
        else if (_days.Next == null) OnAllQuestGroupsEnd();
    }
}
