/*
 * Keeps the record of which maps are open, played or closed, and moves the player between them.
 * The state lives in _log, which is read and changed here directly and also through _progress and
 * _repair. InitializeManager loads it before anything else, and LoadInitial then brings up the map
 * on which the player was last. Later journeys go through Travel, which runs the routine of
 * _journey; StartChangeExpedition asks first whether the ship can get there, while promised and
 * missed journeys skip that question. Signals for a finished map and a completed tutorial lead
 * back into the same state.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Expeditions;

public sealed class MainExpeditionManager : Manager, IExpeditionManager, IDataResettable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterLastStateManager _characterLastStateManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly IDialogueManager _dialogueManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly IItemReachabilityManager _itemReachabilityManager = null!;
    /// <summary>
    /// Without it, LeaveEndedEvent takes an event map for ended and chooses home.
    /// </summary>
    [Inject(Optional = true)] private readonly IMapEventManager? _mapEventManager = null;
    [Inject] private readonly ExpeditionLog _log = null!;
    [Inject] private readonly ExpeditionProgress _progress = null!;
    [Inject] private readonly ExpeditionRepair _repair = null!;
    [Inject] private readonly CutsceneMaps _cutsceneMaps = null!;
    [Inject] private readonly ExpeditionArrival _arrival = null!;
    [Inject] private readonly ExpeditionJourney _journey = null!;
    [Inject] private readonly IslandRewards _islandRewards = null!;

    protected override bool IsUseAssetLoader => false;

    /// <summary>
    /// _itemReachabilityManager and _mapEventManager are not listed: LoadInitial and
    /// LeaveEndedEvent wait for them themselves.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        _dataManager, _mapLoadManager, _mapInfoManager, _mapPlacementDataManager, _characterManager, _characterLastStateManager,
        _earlyGameAbTestManager, _userManager, _cutsceneManager,
        _dialogueManager, // a scene may begin, and speak, as soon as the island stands
    ];

    public IEnumerator LoadInitial()
    {
        // Has to come before the map is loaded, since it may change LastSeenMapIndex to home.
        if (MapTypeHelper.IsEventMap(_log.LastSeenMapIndex)) yield return LeaveEndedEvent();
        while (!_itemReachabilityManager.IsReady()) yield return null;

        yield return _mapLoadManager.LoadMapOrHome(_log.LastSeenMapIndex);
        // Asked anew, because the loader may have ended up at home; the characters and the camera
        // must belong to the map that really stands.
        var mapIndex = _mapLoadManager.GetActiveMapIndex()!;
        yield return _arrival.SpawnCharacters(mapIndex);
        // After the characters, because the camera may fall back on the first of them.
        _arrival.SetCamera(mapIndex);
        SetPlayingState(mapIndex);
        _arrival.WatchSpawn();
    }

    public void StartChangeExpedition(string mapIndex, Action<string>? onExpeditionChanged = null)
    {
        // If the ship can't get there, no journey starts and onExpeditionChanged is never called.
        if (_sailManager.IsMapRequirementMet(mapIndex)) Travel(mapIndex, onExpeditionChanged);
        else _sailManager.HintDefaultSail();
    }

    /// <summary>A map that is known already keeps its state: the scene may be played again.</summary>
    public void CheckMapActivation(string mapIndex, CutsceneInfo cutsceneInfo)
    {
        foreach (var map in CutsceneMaps.ActivatedBy(cutsceneInfo)) ActivateIfNew(map);
    }

    public void CheckCompletedQuestCutscenesForMapActivations()
    {
        // Missed openings are made up for in any case. The journey is left alone if a scene on the
        // active map is still going to lead the player on, or they would be sent off twice.
        foreach (var map in _repair.FindMissedOpenings()) ActivateExpedition(map);
        if (IsSceneToLeadOn || _repair.FindMissedJourney() is not { } mapIndex) return;
        LogManager.sendLogEvent(
            "Expedition changing coroutine called!", LogPriority.HIGH, nameof(MainExpeditionManager), "CheckCutscene",
            new Dictionary<string, object?>
            {
                ["MapIndex"] = mapIndex,
                ["MapLoaderIsChangingMap"] = _mapLoadManager.IsChangingMap,
                ["IsChangingExpedition"] = IsChangingExpedition(),
            });
        Travel(mapIndex, null);
    }

    public ExpeditionState GetExpeditionState(string mapIndex) => _log.StateOf(mapIndex);

    /// <summary>
    /// Opens the map in the log, books its rewards and tells the others. Loading its placement data
    /// is only started here, so it may still be going on when the signal is fired. If it fails, the
    /// error is logged and the map stays open.
    /// </summary>
    public void ActivateExpedition(string mapIndex)
    {
        _log.Open(mapIndex, _log.OrderOf(mapIndex));
        _log.LastActivatedMapIndex = mapIndex;
        _islandRewards.Book(mapIndex);
        StartRoutine(Attempt.Run(_mapPlacementDataManager.LoadMap(mapIndex), error => LogUnreadable(mapIndex, error)));
        Save();
        _signalBus.Fire(new ExpeditionActivatedSignal(mapIndex));
    }

    public void SetPlayingState(string mapIndex) => _progress.SetPlayingState(mapIndex);

    public void FixWrongExpeditionStates()
    {
        // The states are put right first, because LeaveFinishedMap decides by them. While a scene
        // is to lead on or a journey is under way, the player is not sent home as well.
        _repair.FixStates();
        if (!IsSceneToLeadOn && !IsChangingExpedition()) LeaveFinishedMap();
    }

    public void CompleteExpedition(string mapIndex, bool informPlayer) => _progress.Complete(mapIndex, informPlayer);
    public void FinishExpedition(string mapIndex) => _progress.Finish(mapIndex);
    /// <summary>
    /// A map that the log doesn't know gives 0, too.
    /// </summary>
    public long GetCompletedTime(string mapIndex) => _log.Find(mapIndex)?.CompletedAt ?? 0;
    public bool IsChangingExpedition() => _journey.IsChangingExpedition;
    public int GetRemainingTime(string mapIndex) => (int)_timerManager.GetSecondsToFinish(ExpeditionKeys.ClosingTimer(mapIndex));

    /// <summary>
    /// Sets the states as if the player had come just as far as visitedMaps says. Only maps that
    /// are in the log are changed; the others on the list are passed over, and maps not on the list
    /// keep their state.
    /// </summary>
    public void FixMapStatesForCheat(string lastSeen, IReadOnlySet<string> visitedMaps)
    {
        var visited = _log.InOrder(model => visitedMaps.Contains(model.MapIndex));
        foreach (var model in visited)
        {
            // With tutorial, home, A and B visited in this order, the tutorial becomes Finished,
            // home Playing, A Completed and B Playing. Those that are over get the present time as
            // CompletedAt.
            if (model == visited[^1] || MapTypeHelper.IsBaseMap(model.MapIndex)) model.State = ExpeditionState.Playing;
            else (model.State, model.CompletedAt) =
                (MapTypeHelper.IsTutorialMap(model.MapIndex) ? ExpeditionState.Finished : ExpeditionState.Completed, Now);
        }

        // With nothing visited there is no last element to read, and the old value stays.
        if (visited.Count > 0) _log.LastUnlockedMapIndex = visited[^1].MapIndex;
        // Needs the states from the loop and the LastUnlockedMapIndex set just before: the first
        // map still Activated counts, and if there is none, the last unlocked one.
        _log.LastActivatedMapIndex =
            _log.All.FirstOrDefault(model => model.State == ExpeditionState.Activated)?.MapIndex ?? _log.LastUnlockedMapIndex;
        _log.LastSeenMapIndex = lastSeen;
        Save();
    }

    public string GetLastSeenMapIndex() => _log.LastSeenMapIndex;
    public string GetLastUnlockedMapIndex() => _log.LastUnlockedMapIndex;

    public string GetLastUnlockedExpeditionMapIndex() =>
        _log.All.FirstOrDefault(model => !MapTypeHelper.IsBaseMap(model.MapIndex) && model.State == ExpeditionState.Playing)?.MapIndex
        ?? _log.LastActivatedMapIndex;

    public MapInfo? GetLastActivatedMap() => _mapInfoManager.GetMapInfo(_log.LastActivatedMapIndex);
    public MapInfo? GetLastUnlockedMap() => _mapInfoManager.GetMapInfo(_log.LastUnlockedMapIndex);
    /// <summary>
    /// The remote value is looked up under the map's template name, with UnlockLevel handed over as
    /// the default.
    /// </summary>
    public int GetExpeditionMapLevel(MapInfo mapInfo) => (int)_remoteConfig.GetLong(mapInfo.TemplateName, mapInfo.UnlockLevel);

    /// <summary>
    /// Uses Travel and not StartChangeExpedition, which drops the callback when the ship can't get
    /// there; the promise would then never be resolved.
    /// </summary>
    public Promise StartChangeExpeditionPromise(string mapIndex)
    {
        // During a journey the active map may be the one the player is just leaving, so being on
        // it counts as arrived only when nobody is sailing.
        if (!IsChangingExpedition() && _mapLoadManager.GetActiveMapIndex() == mapIndex) return Promise.Done;
        var arrived = new Promise();
        Travel(mapIndex, _ => arrived.Resolve());
        return arrived;
    }

    public List<string> GetOpenExpeditionMapIndexes() => MapsWhere(ExpeditionStates.IsOpen);
    public List<string> GetFinishedExpeditionMapIndexes() => MapsWhere(state => state == ExpeditionState.Finished);
    /// <summary>
    /// Unlike ActivateExpedition, this leaves LastActivatedMapIndex alone, books no rewards, fires
    /// no signal and doesn't save.
    /// </summary>
    public void InitMapData(string mapIndex) => _log.Open(mapIndex, 0);
    public bool IsMapDataInit(string mapIndex) => _log.Find(mapIndex) != null;
    public void RemoveMapData(string mapIndex) => _log.Forget(mapIndex);
    public MapInfo? GetLastPlayableExpeditionInfo() => _mapInfoManager.GetLastPlayableExpeditionInfo();

    /// <summary>
    /// For a map with Order 3 that is being played, the map with Order 4 decides. The answer is
    /// true if that one is missing, not playable or Activated, and false if it is still None or
    /// already Playing. A map without info, or one that isn't Playing itself, gives false.
    /// </summary>
    public bool IsTransitionExpedition(string mapIndex)
    {
        if (_mapInfoManager.GetMapInfo(mapIndex) is not { } info || GetExpeditionState(mapIndex) != ExpeditionState.Playing) return false;
        return _mapInfoManager.FindMapInfoFromOrder(info.Order + 1) is not { IsPlayable: true } next
            || GetExpeditionState(next.TemplateName) == ExpeditionState.Activated;
    }

    public void TestLoadTutorial() => TestLoad(MapTypeHelper.TutorialMapIndex); // this and the following: for testers
    public void TestLoadBase() => TestLoad(MapTypeHelper.BaseMapIndex);
    public void TestLoadTreasureIsland() => TestLoad(MapTypeHelper.FirstExpeditionIndex);
    public void TestLoadGardensOfGold() => TestLoad("GardensOfGold");

    /// <summary>
    /// As an iterator it does nothing when merely called: the log is reset and saved once the
    /// caller steps through it.
    /// </summary>
    public IEnumerator ResetData()
    {
        _log.BeginAnew();
        Save();
        yield break;
    }

    public override void LoadData() => _log.Load();
    /// <summary>
    /// The log is written in the same way whatever isImmediate says.
    /// </summary>
    public override void SaveData(bool isImmediate) => _log.Save();

    protected override IEnumerator InitializeManager()
    {
        // LoadOpenMaps takes its list from the log, so the log must be filled first. The manager
        // reports ready only after the open maps have been tried and the signals are subscribed.
        LoadData();
        yield return LoadOpenMaps();
        _signalBus.Subscribe<MainSceneVisibleSignal>(_progress.BindTimers);
        _signalBus.Subscribe<ExpeditionFinishedSignal>(() => StartRoutine(LeaveFinishedMapAshore()));
        _signalBus.Subscribe<TutorialCompletedSignal>(OnTutorialCompleted);
        SetManagerReady();
    }

    private static long Now => Timestamp.GetServerTimeInSeconds();

    /// <summary>
    /// Returns a new list and not a live view of the log. LoadOpenMaps pauses between its maps, and
    /// a map opened meanwhile would otherwise break its loop.
    /// </summary>
    private List<string> MapsWhere(Func<ExpeditionState, bool> isWanted) =>
        [.. _log.All.Where(model => isWanted(model.State)).Select(model => model.MapIndex)];

    /// <summary>A map that can't be read must not keep the game from starting: the player finds out when they go there.</summary>
    private IEnumerator LoadOpenMaps()
    {
        foreach (var mapIndex in GetOpenExpeditionMapIndexes())
            yield return Attempt.Run(_mapPlacementDataManager.LoadMap(mapIndex), error => LogUnreadable(mapIndex, error));
    }

    private static void LogUnreadable(string mapIndex, Exception error) => LogManager.sendLogErrorEvent(
        "An open map can't be read", LogPriority.HIGH, nameof(MainExpeditionManager), nameof(IMapPlacementDataManager.LoadMap),
        new Dictionary<string, object?> { ["MapIndex"] = mapIndex, ["Error"] = error.Message });

    private IEnumerator LeaveEndedEvent()
    {
        while (_mapEventManager is { } events && !events.IsReady()) yield return null;
        // An event that still runs on the same map lets the player stay; another event, or none,
        // sends them home. The change is not saved here.
        if (_mapEventManager?.GetCurrentEventMapName() != _log.LastSeenMapIndex) _log.LastSeenMapIndex = MapTypeHelper.BaseMapIndex;
    }

    private bool IsSceneToLeadOn => _cutsceneMaps.IsSceneToLeadOnFrom(_mapLoadManager.GetActiveMapIndex());

    /// <summary>
    /// Returns at once while the journey goes on as a routine; a caller who needs to know of the
    /// arrival must pass a callback.
    /// </summary>
    private void Travel(string mapIndex, Action<string>? onExpeditionChanged) =>
        StartRoutine(_journey.ChangeExpedition(mapIndex, onExpeditionChanged));

    private void TestLoad(string mapIndex)
    {
        // A map that was never opened is passed over, and the ship still has its say.
        if (IsMapDataInit(mapIndex)) StartChangeExpedition(mapIndex);
    }

    private void ActivateIfNew(string mapIndex)
    {
        // Opening a known map again would make it the last activated one, book its rewards and
        // fire the signal a second time.
        if (GetExpeditionState(mapIndex) == ExpeditionState.None) ActivateExpedition(mapIndex);
    }

    /// <summary>It may close while the player sails there, or away from it.</summary>
    private IEnumerator LeaveFinishedMapAshore()
    {
        while (IsChangingExpedition()) yield return null;
        // The active map is looked up only now. If the player was sailing home from the map that
        // closed, they stand at home, and nothing more happens.
        LeaveFinishedMap();
    }

    /// <summary>It has closed, and nobody can stay there.</summary>
    private void LeaveFinishedMap()
    {
        // Before a map is loaded there is no active one, and nothing is done.
        if (_mapLoadManager.GetActiveMapIndex() is { } map && GetExpeditionState(map) == ExpeditionState.Finished)
            StartChangeExpedition(MapTypeHelper.BaseMapIndex);
    }

    private void OnTutorialCompleted()
    {
        // Only the state changes: CompletedAt stays as it was, and no journey is started here.
        if (_log.Find(MapTypeHelper.TutorialMapIndex) is { } tutorial) tutorial.State = ExpeditionState.Finished;
        Save();
    }
}
