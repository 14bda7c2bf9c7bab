using System.Collections;
using System.Diagnostics.CodeAnalysis;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Islands;

/// <summary>
/// The islands that come and go with the calendar. It begins and ends them; <see cref="EventQuests"/> knows what is to be done there,
/// <see cref="EventTokens"/> what that brings, <see cref="EventTravel"/> the way, <see cref="EventNotices"/> what the player is told.
/// </summary>
public sealed class MapEventManager : Manager, IMapEventManager, ITaskNotifyMember, IInterruptible, IDataResettable, IGreeting
{
    /// <summary>Nobody remembers how long an event was to last that staff have begun.</summary>
    private const int CheatedSeconds = 7 * LiveCalendar.Day;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly BadgeManager _badgeManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly EventProgress _progress = null!;
    [Inject] private readonly EventQuests _quests = null!;
    [Inject] private readonly EventTokens _tokens = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly EventNotices _notices = null!;
    [Inject] private readonly EventFarewell _farewell = null!;
    [Inject] private readonly IComebackManager _comebackManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly LiveSchedule<EventInfo> _schedule;
    private FormerTurns<WispEventGroupData> _former = null!; // set by InitializeManager
    private int _unlockLevelOverride = -1;
    private bool _isInterrupted;
    private Routine? _change;
    private string? _cheatStartMap;
    private EventInfo? _leftBehind;

    public MapEventManager() => _schedule = new(() => GetAllStarters().Where(IsOpenToPlayer), _ => CheckForNewEventGroup());

    /// <summary>The server wants events, and the content knows them.</summary>
    public bool MapEventAllowed { get; private set; }
    public bool FollowingEventAllowed { get; private set; }
    public GreetingOrder Order => GreetingOrder.Result;
    public bool IsAnyPlayableEventActive => _progress.Current != null;

    /// <summary>Until the event is over; 0 if there is none.</summary>
    public long SecondsLeft => _progress.Initial is { } island ? island.EndDate - _eventInfoManager.Now() : 0;

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        _dataManager, _userManager, _configurationManager, _mapPlacementDataManager, _expeditionManager, _taskHandlersManager,
        _eventInfoManager, _remoteConfig, _keptDoors, _badgeManager,
    ];

    public EventInfo? GetInitialEvent() => _progress.Initial;
    public EventInfo? GetPlayableEvent() => GetCurrentEventInfo();
    public EventInfo? GetCurrentEventInfo() => _progress.Current;
    public int GetCurrentMapOrder() => _progress.Model?.CurrentMapOrder ?? 0;
    public EventMapInfo? GetCurrentEventMapInfo() => _progress.Map;

    /// <summary>No other island of the event follows.</summary>
    public bool IsLoadedMapLastMap() => _progress.Map == _progress.GetLastMapInfo();
    public string? GetCurrentEventMapName() => _progress.Map?.TemplateName;
    public MapInfo? GetEventMapInfoByName(string mapIndex) =>
        _eventInfoManager.GetAllEvents().SelectMany(island => island.MapEventInfo).FirstOrDefault(map => map.TemplateName == mapIndex);
    public string GetCurrentEventTokenName() => _progress.Current?.ThumbnailName ?? "";
    public bool IsEventMapLoaded() => _travel.IsEventMapLoaded();

    public int GetEventUnlockLevel(EventInfo island) => _unlockLevelOverride == -1 ? island.UnlockLevel : _unlockLevelOverride;

    /// <summary>The one that the calendar has brought, whether the player has the level for it or not.</summary>
    public EventInfo? GetOngoingStarterEvent() => _eventInfoManager.GetOngoingStarterEvent();
    public EventInfo? GetNextStarterEvent() => _eventInfoManager.GetNextStarterEvent();

    /// <summary>Those that aren't there now.</summary>
    public List<EventInfo> GetOldEvents()
    {
        var now = _schedule.Now;
        return _eventInfoManager.GetAllEvents().FindAll(island => island.StartDate > now || island.EndDate <= now);
    }

    public bool IsQuestCompleted(int questId) => _quests.TryGetQuestModel(questId) is { IsCompleted: true };
    public bool IsQuestInActivatedState(int questId) => _quests.IsQuestInActivatedState(questId);
    public IEnumerable<EventQuestModel> GetAllQuests() => _quests.GetAllQuests();
    public EventQuestInfo? GetEventQuestInfo(int storyQuestId) => _progress.Current?.AllQuestsInfoById.GetValueOrDefault(storyQuestId);
    public IReadOnlyList<EventQuestModel> GetEventStoryQuestsInState(QuestState state) =>
        [.. _quests.GetEventStoryQuests().Where(quest => quest.State == state)];
    public EventQuestModel? GetQuestThatLeadsThere() => _quests.FindOpenQuest(TaskType.GoToExpedition);
    public bool AreAllStoryQuestOfMapClaimed(string mapIndex) => _quests.AreAllStoryQuestOfMapClaimed(mapIndex);
    public bool IsEventContainsReward(int type, int subType) =>
        _progress.Current?.RewardTrack.Exists(gift => gift.Rewards.Exists(reward => reward.Type == type && reward.SubType == subType))
            ?? false;
    public bool RewardTrackContainsResource(int resourceItemType) => IsEventContainsReward(ExchangeType.ResourceItem, resourceItemType);

    /// <summary>Whoever has closed the game on an island that is gone by now wonders why they are at home.</summary>
    public void Greet()
    {
        if (_leftBehind != null && !_comebackManager.IsIgnoreRewardPopups())
            _notices.ShowEventEndPopup(_leftBehind, comesUnasked: true);
        _leftBehind = null;
    }

    public void ShowEventPopup() => _notices.ShowEventPopup();

    public void NotifyProgress(
        string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount, QuestNotifyStrategy notifyStrategy)
    {
        if (IsEventMapLoaded()) _quests.Count(new(taskType, taskHandler, taskParameters, amount, notifyStrategy));
    }

    public bool IsCounting(TaskType taskType) => IsEventMapLoaded() && _quests.FindOpenQuest(taskType) != null;

    public void LockInterrupt() => _isInterrupted = true;
    public void UnlockInterrupt() => _isInterrupted = false;

    /// <summary>Staff play an event now. On one that runs already, its end and the player's island move.</summary>
    /// <param name="eventId">Its id.</param>
    /// <param name="mapTemplate">On which of its islands it is played.</param>
    /// <param name="startOffset">It begins in so many seconds.</param>
    /// <param name="duration">It ends in so many, however late it begins.</param>
    /// <exception cref="ArgumentException">The player's level is too low for it.</exception>
    public void CheatEventStart(int eventId, string mapTemplate, int startOffset, int duration)
    {
        if (GetAllStarters().FirstOrDefault(other => other.Id == eventId) is not { } island) return;
        if (!IsOpenToPlayer(island)) throw new ArgumentException($"{island.TemplateName} comes only from level {GetLevelToSee(island)} on");
        var (now, isRunning) = (_schedule.Now, island == _progress.Initial);
        _eventInfoManager.SetDates(island, isRunning ? island.StartDate : now + startOffset, now + duration);
        _cheatStartMap = mapTemplate;
        _schedule.Look();
        Preferences.Set(EventKeys.PLAYER_PREFS_EVENT_CHEAT, eventId);
        if (isRunning && _progress.Current is { } current) _signalBus.Fire(new EventStartedSignal(current.TemplateName)); // ends elsewhen
        if (island == _progress.Current)
            StartRoutine(Attempt.Run(OnCheatEventStarted(), error => Report(nameof(OnCheatEventStarted), error)));
    }

    /// <summary>As if no event had ever begun.</summary>
    public void CheatReset()
    {
        _progress.Reset();
        SaveData(true);
    }

    public IEnumerator ResetData()
    {
        CheatReset();
        yield break;
    }

    public override void LoadData() => _progress.Load(_eventInfoManager.GetEventInfo);
    public override void SaveData(bool isImmediate) => _progress.Save(isImmediate);

    protected override IEnumerator InitializeManager()
    {
        // Without their table the one that the player is on would seem to be over.
        MapEventAllowed = _userManager.IsSettingOn("MapEventEnabled", usual: true) && _eventInfoManager.HasEvents;
        FollowingEventAllowed = _remoteConfig.GetBool("event_following_map_enabled", false);
        _unlockLevelOverride = (int)_remoteConfig.GetLong("event_unlock_level_override", -1);
        _eventInfoManager.Now = () => _schedule.Now;
        _former = new(_dataManager, "island");
        if (MapEventAllowed)
        {
            LoadData();
            KeepCheatedEvent();
            _schedule.Recall(_progress.Start);
            yield return Attempt.Run(CheckWispEventValidity(), error => Report(nameof(CheckWispEventValidity), error));
        }

        (_progress.IsKept, _quests.EverythingClaimed) = (MapEventAllowed, OnAllStoryAndEventQuestsClaimed);
        if (MapEventAllowed) Listen<InventoryUpdatedSignal>(_tokens.OnInventoryUpdated);
        SetManagerReady(); // whatever the content says: metas, ways and lessons wait for this
        if (MapEventAllowed) StartRoutine(LiveByTheCalendar());
    }

    private List<EventInfo> GetAllStarters() => _eventInfoManager.GetEventInfoCollection().GetStarters();

    /// <summary>Nobody loses an event that they play, whatever happens to its level.</summary>
    private bool IsOpenToPlayer(EventInfo island) => IsSaved(island) || _keptDoors.IsOpen(LiveDoor.Islands, GetLevelToSee(island));

    private int GetLevelToSee(EventInfo island) => Math.Max(EventKeys.MinLevel(_configurationManager), GetEventUnlockLevel(island));

    /// <summary>What staff have begun by hand has another week after each start, until they let the calendar decide again.</summary>
    private void KeepCheatedEvent()
    {
        var id = Preferences.GetInt(EventKeys.PLAYER_PREFS_EVENT_CHEAT, EventKeys.NoCheatedEvent);
        if (_progress.Start != 0 && GetAllStarters().FirstOrDefault(other => other.Id == id
            && other.TemplateName == _progress.Group.StarterEventName) is { } island)
        {
            var calendarEnd = island.StartDate <= _schedule.Now ? island.EndDate : 0; // its next turn doesn't count
            _eventInfoManager.SetDates(island, _progress.Start, Math.Max(calendarEnd, _schedule.Now + CheatedSeconds));
        }
    }

    /// <summary>The player may stand on its island, and the map is read before the rest of the game has started.</summary>
    private IEnumerator CheckWispEventValidity()
    {
        if (_progress.Start == 0 || _progress.Model is not { } model) yield break;
        var initial = _eventInfoManager.GetEventInfo(_progress.Group.StarterEventName, _progress.Start);
        var current = _eventInfoManager.GetEventInfo(model.EventTemplateName, model.Start);
        if (current?.GetMapByOrder(model.CurrentMapOrder) is not { } map) yield break;
        if (initial == null || _farewell.IsWispGroupPeriodChanged(initial) || IsWispEventGroupExpired(initial))
        {
            if (_expeditionManager.GetLastSeenMapIndex() == map.TemplateName) _leftBehind = current;
            yield break;
        }

        yield return _travel.InitMapData(map);
        _progress.Open(initial, current);
    }

    /// <summary>Also if it hasn't come yet by a clock that was set back far.</summary>
    private bool IsWispEventGroupExpired(EventInfo initial) => _schedule.Now < initial.StartDate || _schedule.Now >= initial.EndDate;

    /// <summary>
    /// Only when all who keep something of the islands have read it: else it couldn't be taken away, and a player who comes back after
    /// months would find an island that is cleared already.
    /// </summary>
    private IEnumerator LiveByTheCalendar()
    {
        foreach (var keeper in _travel.Keepers) while (!keeper.ServiceState.IsTerminalState()) yield return null;
        Listen<ExpeditionChangedSignal>(LookAtIsland);
        Listen<MainSceneVisibleSignal>(LookAtIsland);
        Listen<LevelChangedSignal>(() =>
        {
            _schedule.Look();
            CheckForNewEventGroup(); // from their level on players are reminded of the next one
            _quests.CheckNewQuests();
        });
        yield return Attempt.Run(OnEventActivated(), error => Report(nameof(OnEventActivated), error));
        _schedule.Begin(_progress.Start);
        CheckForNewEventGroup(); // an event that goes on has its reminders, too
        Listen<NotificationQueueStartSignal>(Remind);
        yield return _schedule.Follow();
    }

    /// <summary>The player is there, and sees what their steps bring.</summary>
    private void LookAtIsland()
    {
        if (IsEventMapLoaded()) _quests.CheckAlreadyFinished();
    }

    /// <summary>Ends what is over and begins what is due, as soon as nothing is in the way.</summary>
    private void CheckForNewEventGroup()
    {
        if (_change is { IsRunning: true }) return;
        _change = StartRoutine(Attempt.Run(Change(), error => Report(nameof(Change), error)));
    }

    private IEnumerator Change()
    {
        while (_isInterrupted) yield return null;
        if (_progress.Start != 0 && !IsUpToDate)
        {
            yield return _farewell.LeaveIsland(isOver: true);
            EndCurrentEventGroup();
        }

        if (_schedule.Running is { } island && !IsUpToDate) yield return ActivateNewEvent(island, isStarter: true);
        else if (CanStartFollowingEvent && TryGetFollowingEventInfo(out var follower)) yield return ActivateFollowingEvent(follower);

        if (!IsUpToDate)
        {
            yield return Change(); // the next turn has come meanwhile
            yield break;
        }

        Remind();
        _signalBus.Fire<EventRefreshSignal>();
    }

    private IEnumerator ActivateFollowingEvent(EventInfo follower)
    {
        while (_notices.IsEventPopupOpen) yield return null; // its last gifts are still being opened
        yield return _farewell.LeaveIsland(isOver: false);
        _farewell.EndCurrentEvent();
        yield return ActivateNewEvent(follower, isStarter: false);
    }

    private void Remind() =>
        _notices.Remind(GetNextStarterEvent() is { } next && IsOpenToPlayer(next) ? next : null, _progress.Initial);

    /// <summary>Another event may follow in the time that is left.</summary>
    private void OnAllStoryAndEventQuestsClaimed()
    {
        if (FollowingEventAllowed && TryGetFollowingEventInfo(out _)) CheckForNewEventGroup();
    }

    /// <summary>The save holds what the calendar has now. New content may no longer have the event that had followed.</summary>
    private bool IsUpToDate => _schedule.Running is { } island
        ? IsSaved(island) && _eventInfoManager.GetEventInfo(_progress.Group.CurrentEventName) != null
        : _progress.Start == 0;

    /// <summary>The start alone doesn't tell: new content may have given the same turn to another island.</summary>
    private bool IsSaved(EventInfo island) =>
        island.StartDate == _progress.Start && island.TemplateName == _progress.Group.StarterEventName;

    private bool CanStartFollowingEvent =>
        FollowingEventAllowed && _quests.AreAllStoryQuestsOfEventClaimed() && _quests.AreAllEventWideQuestsClaimed();

    private bool TryGetFollowingEventInfo([NotNullWhen(true)] out EventInfo? follower)
    {
        follower = _progress.Initial?.FollowingEventNames.Where(name => _progress.Group.GetEventModel(name) == null)
            .Select(name => _eventInfoManager.GetEventInfo(name)).FirstOrDefault(island => island != null);
        return follower != null;
    }

    private void EndCurrentEventGroup()
    {
        if (_progress.Initial?.Id == Preferences.GetInt(EventKeys.PLAYER_PREFS_EVENT_CHEAT, EventKeys.NoCheatedEvent))
            Preferences.Set(EventKeys.PLAYER_PREFS_EVENT_CHEAT, EventKeys.NoCheatedEvent);
        var (start, tokens) = (_progress.Start, _tokens.CountWithUnclaimed());
        _farewell.EndCurrentEvent();
        _progress.Model?.ClaimFinishedQuests();
        _former.Keep(start, _progress.Group.ToWispData(), tokens);
        _progress.Reset();
        _progress.SaveToDisk();
        _signalBus.Fire<EventGroupEndSignal>();
    }

    private IEnumerator ActivateNewEvent(EventInfo island, bool isStarter)
    {
        LogManager.sendLogEvent("Activating new event: " + island.TemplateName, LogPriority.NORMAL, nameof(MapEventManager),
            nameof(ActivateNewEvent));
        _tokens.Reset();
        foreach (var map in island.MapEventInfo) _travel.RemoveMapData(map);
        _progress.Begin(island, isStarter);
        var current = isStarter ? TakeUpFormerTurn(island) : island;
        _progress.SaveToDisk();
        yield return _travel.InitMapData(current.GetMapByOrder(_progress.Model!.CurrentMapOrder)!);
        _progress.Open(isStarter ? island : _progress.Initial!, current);
        yield return OnEventActivated();
        yield return OnCheatEventStarted();
        Save();
        LogManager.LogAction(LogConstants.EVENT_START, island.Id);
    }

    /// <summary>Nature has grown over it, but what was done there and what that brought stays.</summary>
    /// <returns>The event that is played: this one, or one that had followed it.</returns>
    private EventInfo TakeUpFormerTurn(EventInfo island)
    {
        if (_former.TakeUp(island.StartDate) is not var (record, tokens) || record.StarterEventName != island.TemplateName
            || _eventInfoManager.GetEventInfo(record.CurrentEventName ?? "") is not { } current) return island;
        _progress.Group.Read(record, _eventInfoManager.GetEventInfo);
        _tokens.Set(tokens); // before the event is open, or their gifts would come twice
        return current;
    }

    private IEnumerator OnCheatEventStarted()
    {
        var map = _progress.Current?.MapEventInfo.Find(map => map.TemplateName == _cheatStartMap);
        _cheatStartMap = null;
        if (map == null || map == _progress.Map) yield break;
        yield return _travel.InitMapData(map);
        _progress.Model!.CurrentMapOrder = map.Order;
        _tokens.Reset();
        _quests.CheckNewQuests();
        _tokens.VerifyRewardedTokensByQuestProgress();
        Save();
    }

    private IEnumerator OnEventActivated()
    {
        if (_progress.Current is not { } island) yield break;
        _tokens.VerifyRewardedTokensByQuestProgress();
        _notices.SetGlobalTranslations(island);
        _quests.CheckNewQuests();
        _signalBus.Fire(new EventStartedSignal(island.TemplateName));
        _notices.ShowEventStartPopup(queue: true, showPlayButton: true); // the game may have ended before the player had a moment for it
    }

    private static void Report(string method, Exception error) => LogManager.sendLogErrorEvent(
        "An event can't go on", LogPriority.HIGH, nameof(MapEventManager), method, new Dictionary<string, object?>(error.GetExtra()));
}
