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
    private const int ActiveQuestLimit = 4;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly PeriodicQuestDataManager _periodicQuestDataManager = null!;
    [Inject] private readonly PeriodicQuestHandler _periodicQuestHandler = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly LiveSchedule<PeriodicQuestEventData> _weeks;
    private readonly LiveSchedule<PeriodicQuestGroupData> _days;
    private PeriodicQuestEventData? _currentEventData;
    private PeriodicQuestGroupData? _currentQuestGroupData;
    private bool _isSwitchedOn;

    public PeriodicQuestManager()
    {
        _weeks = new(() => _periodicQuestDataManager.GetSortedEventList(), OnWeekTurned);
        _days = new(() => _currentEventData?.QuestGroups ?? [], OnDayTurned);
    }

    public PeriodicQuestEventModel EventModel { get; set; } = new();

    /// <summary>There is something to do and to see.</summary>
    public bool EventActive => _isSwitchedOn && EventModel.HasActiveEvent && EventDataAvailable;
    public float SecondsToEventEnd => _weeks.SecondsLeft;
    public float SecondsToQuestGroupEnd => _days.SecondsLeft;
    public bool EventDataAvailable => _currentEventData != null;
    public bool QuestGroupDataAvailable => _currentQuestGroupData != null;
    public int ActiveNewBadgedQuestCount => EventModel.ActiveUnfinishedQuestModels.Count(quest => quest.IsNew);

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager, _periodicQuestDataManager, _inventoryManager];

    public PeriodicQuestEventData? GetCurrentEventData() => _currentEventData;
    public PeriodicQuestGroupData? GetCurrentQuestGroupData() => _currentQuestGroupData;
    public List<PeriodicQuestModel> GetActiveUnfinishedQuests() => EventModel.ActiveUnfinishedQuestModels;
    public int GetQuestGroupQuestSize() => _currentQuestGroupData?.QuestSetList.Count ?? 0;
    public int GetActiveQuestLimit() => ActiveQuestLimit;
    public int GetTotalEventTokens() => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.PeriodicQuestEventToken);
    public string GetCurrentEventTokenName() => _currentEventData?.TokenName ?? "";

    public void SetConfiguration() => _isSwitchedOn = _remoteConfig.GetBool("periodic_quest_event_enabled", false);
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
        Reset();
        (_currentEventData, EventModel.CurrentEventId) = (week, week.Id);
        SetEventStatus(true); // its days are only looked at while it is active
        OnEventActivated();
        return true;
    }

    public void OnEventActivated()
    {
        CheckQuestGroup();
        if (!QuestGroupDataAvailable) return;
        _periodicQuestHandler.CheckNewQuests();
        _signalBus.Fire<PeriodicQuestEventActivatedSignal>();
    }

    public void OnEventExpired()
    {
        _signalBus.Fire(new PeriodicQuestEventExpiredSignal(EventModel.CurrentEventId));
        EndCurrentEvent();
    }

    public void EndCurrentEvent()
    {
        SetEventStatus(false);
        EventModel.MakeActiveGroupOld();
        Save();
        _signalBus.Fire(new PeriodicQuestEventEndSignal(EventModel.CurrentEventId));
    }

    public void OnNoMoreNewEvent() => _signalBus.Fire<PeriodicQuestNoMoreNewEventSignal>();

    public bool TrySetAvailableQuestGroup()
    {
        if (_days.Running is not { } day) return false;
        EventModel.MakeActiveGroupOld();
        (_currentQuestGroupData, EventModel.CurrentQuestGroupId) = (day, day.Id);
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
        (EventModel, _currentQuestGroupData) = (new(), null);
        _inventoryManager.SetValue(ExchangeType.Score, ScoreType.PeriodicQuestEventToken, 0);
        Save();
    }

    public IEnumerator ResetData()
    {
        Reset();
        if (_isSwitchedOn) TrySetAvailableEvent();
        yield break;
    }

    public override void LoadData()
    {
        if (Record is not { } record) return;
        _weeks.Recall(TideWeeks.StartOf(record.CurrentEventId));
        EventModel = new(record, _periodicQuestDataManager);
        _currentEventData = _periodicQuestDataManager.GetEventData(EventModel.CurrentEventId);
        _currentQuestGroupData = _periodicQuestDataManager.GetQuestGroupData(EventModel.CurrentEventId, EventModel.CurrentQuestGroupId);
    }

    public override void SaveData(bool isImmediate) =>
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_PERIODICQUESTEVENT, EventModel.ConvertToWisp(), isImmediate);

    protected override bool IsUseAssetLoader => false;

    protected override IEnumerator InitializeManager()
    {
        _periodicQuestDataManager.Now = () => _weeks.Now;
        LoadData();
        SetConfiguration();
        SetManagerReady(); // from here on everything is saved
        if (!_isSwitchedOn) yield break;

        _weeks.Begin(_currentEventData?.StartDate ?? 0);
        if (EventActive)
        {
            _days.Begin(_currentQuestGroupData?.StartDate ?? 0);
            _periodicQuestHandler.CheckNewQuests();
        }
        Listen<LevelChangedSignal>(CheckEvent); // they begin with a level
        StartRoutine(_weeks.Follow());
        StartRoutine(_days.Follow());
    }

    private WispPeriodicQuestEventData? Record =>
        _dataManager.GetData<WispPeriodicQuestEventData>(WispDataConstants.WISPDATA_KEYWORD_PERIODICQUESTEVENT);

    private void OnWeekTurned(PeriodicQuestEventData? week)
    {
        if (EventModel.HasActiveEvent) OnEventExpired();
        if (week != null) TrySetAvailableEvent();
        else if (_weeks.Next == null) OnNoMoreNewEvent();
    }

    /// <summary>In a pause between two days the quests of the first one can still be done.</summary>
    private void OnDayTurned(PeriodicQuestGroupData? day)
    {
        if (EventModel.HasActiveQuestGroup) OnQuestGroupExpired();
        if (day != null) TrySetAvailableQuestGroup();
        else if (_days.Next == null) OnAllQuestGroupsEnd();
    }
}
