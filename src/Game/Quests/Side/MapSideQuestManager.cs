/*
 * Keeps the side quests of the maps: how far they are, when they are complete, and the payment of
 * the chest. Load joins the content table, which says what is wanted, with the saved record, which
 * says what was done, into one model for each map. Progress comes in through NotifyProgress, or
 * through CheckAlreadyFinished for targets that are gone for good, and only for the active map.
 * Both lead to CheckFinished, which marks quests, pays the chest, saves, and then has the window
 * show it.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Side;

/// <inheritdoc cref="IMapSideQuestManager"/>
public sealed class MapSideQuestManager : Manager, IMapSideQuestManager, IDataResettable
{
    /// <summary>Some never rest their hand. They see what they have reached all the same.</summary>
    private const double LongestWaitForRest = 10;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly LastDeed _lastDeed = null!;
    [Inject] private readonly UnclaimedQuests _unclaimedQuests = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly IGoldPassManager _season = null!;
    [Inject] private readonly SideQuestTargets _targets = null!;

    /// <summary>
    /// An entry means that the map has its quests. Completed maps stay in here until
    /// RemoveMapQuests, so InitMapQuests finds the key and doesn't begin them anew.
    /// </summary>
    private readonly Dictionary<string, MapSideQuestsModel> _mapSideQuestsModels = new(StringComparer.Ordinal);
    private MapSideQuestsCollection _collection = new();
    /// <summary>
    /// The share at which the bar starts in the next finishing window. The window stores it as it
    /// opens, through CacheCurrentMapSideQuestsProgress.
    /// </summary>
    private float _previousProgress;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager, _exchangeManagerWrapper, _taskHandlersManager];

    public MapSideQuestsCollection GetCollection() => _collection;
    public MapSideQuestsInfo? GetCurrentMapSideQuestsInfo() => GetMapSideQuestsInfo(ActiveMap);
    public MapSideQuestsInfo? GetMapSideQuestsInfo(string mapIndex) => _collection.MapSideQuestsInfoByMapIndex.GetValueOrDefault(mapIndex);
    public MapSideQuestsModel? GetCurrentMapSideQuestsModel() => GetMapSideQuestsModel(ActiveMap);
    public MapSideQuestsModel? GetMapSideQuestsModel(string mapIndex) => _mapSideQuestsModels.GetValueOrDefault(mapIndex);
    public ITaskHandler? GetTaskHandler(string taskType) => _taskHandlersManager.GetTaskHandler(taskType);
    /// <summary>
    /// Worked out at each call, because the season may begin or end in between. With points a new
    /// list is built, so the rewards in the table stay as they are; without them the table's own
    /// list is returned.
    /// </summary>
    public IReadOnlyList<ExchangeData> GetChest(MapSideQuestsInfo map) => map.SeasonPoints > 0 && _season.IsEventActive()
        ? [.. map.Rewards, new(ExchangeType.Score, ScoreType.GoldPassEventScore, map.SeasonPoints)]
        : map.Rewards;
    public bool IsCurrentMapSideQuestsExists() => IsMapSideQuestExists(ActiveMap);
    public bool IsMapSideQuestExists(string mapIndex) => GetMapSideQuestsModel(mapIndex) != null;
    public bool IsCurrentMapSideQuestsCompleted() => IsMapSideQuestsCompleted(ActiveMap);
    public bool IsMapSideQuestsCompleted(string mapIndex) => GetMapSideQuestsModel(mapIndex)?.IsCompleted ?? true;
    public int GetCurrentMapSideQuestsTargetSum() => GetCurrentMapSideQuestsModel()?.GetTarget() ?? 0;
    public int GetCurrentMapSideQuestsProgressSum() => GetCurrentMapSideQuestsModel()?.GetProgress() ?? 0;
    public float GetCurrentMapSideQuestsProgress() => GetMapSideQuestsProgress(ActiveMap);
    public float GetMapSideQuestsProgress(string mapIndex) => GetMapSideQuestsModel(mapIndex)?.Share ?? 0;
    public void CacheCurrentMapSideQuestsProgress() => _previousProgress = GetCurrentMapSideQuestsProgress();

    public void InitMapQuests(string mapIndex)
    {
        // A map that has a model keeps its progress, and a map without an entry in the table gets
        // none. Saving is left to the caller or to the next save.
        if (!_mapSideQuestsModels.ContainsKey(mapIndex) && _collection.MapSideQuestsInfoByMapIndex.TryGetValue(mapIndex, out var info))
            _mapSideQuestsModels.Add(mapIndex, new(info));
    }

    public void RemoveMapQuests(string mapIndex)
    {
        if (_mapSideQuestsModels.Remove(mapIndex)) Save();
    }

    public void FixMapSideQuestActivationStatusOfMaps()
    {
        // Also on an island where somebody has begun before there were wishes.
        var missing = _collection.MapSideQuestsInfoByMapIndex.Keys.Where(map => !IsMapSideQuestExists(map)
            && _expeditionManager.GetExpeditionState(map).IsStillToPlay()).ToList();
        // The query is fixed in a list before this loop, since the loop changes what it asks for:
        // counted afterwards, nothing would be missing and nothing would be saved.
        foreach (var map in missing) InitMapQuests(map);
        if (missing.Count > 0) Save();
    }

    /// <summary>
    /// A complete task still counts here while its quest is open; NotifyProgress skips it later.
    /// </summary>
    public bool IsCounting(TaskType taskType) => GetCurrentMapSideQuestsModel() is { IsCompleted: false } map
        && map.MapSideQuestModels.Any(quest => !quest.IsCompleted && quest.TaskModels.Any(task => task.TaskInfo.IsOf(taskType)));

    public void NotifyProgress(
        string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount, QuestNotifyStrategy notifyStrategy)
    {
        // What is done on a map without side quests, or after its chest was paid, is dropped here.
        if (GetCurrentMapSideQuestsModel() is not { IsCompleted: false } map) return;
        var counter = new QuestCounter<MapSideQuestModel>(
            (quest, task) => _signalBus.Fire(new MapSideQuestTaskProgressSignal(quest, task)), skipsCompleteTasks: true);
        // Completed quests are left out. Unless something was counted, there is no check and no
        // save.
        var open = map.MapSideQuestModels.Where(quest => !quest.IsCompleted);
        if (counter.Count(open, new(taskType, taskHandler, taskParameters, amount, notifyStrategy)).IsCounted) CheckFinished(map);
    }

    public IEnumerator ResetData()
    {
        // Cleared before the save, so that the record loses the old maps, too.
        _mapSideQuestsModels.Clear();
        Save();
        yield break;
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        // The dictionary is built anew from the models, so a map that was removed disappears from
        // the record as well.
        record.SideQuestsOfMapDict = _mapSideQuestsModels.ToDictionary(entry => entry.Key, entry => entry.Value.ConvertToWisp());
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SIDEQUESTSBYMAP, record, isImmediate);
    }

    protected override IEnumerator PreloadAssets() => ReadNeededTable<MapSideQuestsCollection>(collection => _collection = collection);

    protected override IEnumerator InitializeManager()
    {
        // Loading comes before the listeners, so that an activated expedition meets its saved
        // model instead of getting a blank one. The table must have been read by then, as Load
        // looks up each map in it.
        Load();
        Listen<ExpeditionActivatedSignal>(signal => InitMapQuests(signal.MapIndex));
        Listen<ExpeditionChangedSignal>(() => _previousProgress = 0); // that was the bar of another island
        Listen<ExpeditionVisibleSignal>(CheckAlreadyFinished);
        Listen<MainSceneVisibleSignal>(CheckAlreadyFinished);
        SetManagerReady();
        yield break;
    }

    /// <summary>Empty while there is none: no map bears that name.</summary>
    private string ActiveMap => _mapLoadManager.GetActiveMapIndex() ?? "";

    private void Load()
    {
        // No record, or one without maps, leaves the models untouched.
        if (Record is not { SideQuestsOfMapDict.Count: > 0 } record) return;
        _mapSideQuestsModels.Clear();
        foreach (var (map, saved) in record.SideQuestsOfMapDict)
        {
            if (_collection.MapSideQuestsInfoByMapIndex.TryGetValue(map, out var info)) _mapSideQuestsModels[map] = new(info, saved);
            else LogManager.sendLogErrorEvent(map + " side quest wisp data exist but info not exist!", LogPriority.HIGH,
                nameof(MapSideQuestManager), nameof(Load));
        }
    }

    private WispSideQuestsByMapData? Record =>
        _dataManager.GetData<WispSideQuestsByMapData>(WispDataConstants.WISPDATA_KEYWORD_SIDEQUESTSBYMAP);

    private void CheckAlreadyFinished()
    {
        // Covers tasks whose target no longer exists on the map and which could otherwise never be
        // fulfilled. It may run often, as completed quests and maps are passed over.
        if (GetCurrentMapSideQuestsModel() is not { IsCompleted: false } map) return;
        foreach (var quest in map.MapSideQuestModels.Where(quest => !quest.IsCompleted))
            foreach (var task in quest.TaskModels)
                if (!task.IsProgressComplete() && _targets.IsGoneForGood(map.MapIndex, task.TaskInfo)) Grant(quest, task);
        // Called even if nothing was granted: a map may have been loaded with all its tasks done
        // and its chest still unpaid.
        CheckFinished(map);
    }

    private void Grant(MapSideQuestModel quest, QuestTaskModel task)
    {
        task.ChangeProgress(task.TaskInfo.Target);
        // The same signal as for counted progress, so the bars move in the same way.
        _signalBus.Fire(new MapSideQuestTaskProgressSignal(quest, task));
    }

    private void CheckFinished(MapSideQuestsModel map)
    {
        // Marks the quests first, because AreAllQuestsCompleted looks at these marks and not at
        // the tasks. If two of three were marked and the third has just been fulfilled, it is
        // marked here and the chest is paid in the same call.
        foreach (var quest in map.MapSideQuestModels.Where(quest => !quest.IsCompleted && quest.AreAllProgressesCompleted()))
        {
            quest.IsCompleted = true;
            LogManager.LogAction(LogConstants.MAP_SIDE_QUEST_COMPLETE, quest.QuestInfo.QuestId);
            _signalBus.Fire(new MapSideQuestCompletedSignal(quest));
        }

        var chest = !map.IsCompleted && map.AreAllQuestsCompleted() ? PayChest(map) : null;
        // After the payment and before the window: if the game ends while the chest is being
        // shown, the map loads as completed and isn't paid again.
        Save();
        if (chest != null) StartFinishSequence(map, chest);
    }

    private IReadOnlyList<PromisedReward> PayChest(MapSideQuestsModel map)
    {
        var info = map.MapSideQuestsInfo;
        // Set before the exchange and the signal, so that whatever these set off finds the map
        // completed and can't pay the chest twice.
        map.IsCompleted = true;
        LogManager.LogAction(LogConstants.MAP_SIDE_QUEST_ALL_COMPLETE, info.MapSideQuestsId);
        var rewards = _exchangeManagerWrapper.HandleConditionalExchange(GetChest(info), LogConstants.MAP_SIDE_QUEST_GET_FINAL_REWARD,
            info.MapSideQuestsId);
        _signalBus.Fire(new MapAllSideQuestsCompletedSignal(map));
        return rewards;
    }

    private void StartFinishSequence(MapSideQuestsModel map, IReadOnlyList<PromisedReward> chest)
    {
        // If the window of this very map is open, it fills its bar on the spot. Otherwise a new
        // one is prepared for later.
        if (_popupManager.GetActivePopup<MapSideQuestsPopup>() is { } open && open.Data.MapSideQuestsModel == map)
        {
            open.Finish(chest);
            return;
        }

        // The start value is taken now, since a journey during the wait sets the field to 0. If
        // the window was last opened at 0.5, the bar runs from 0.5 to 1.
        StartRoutine(OpenAtRest(new(map) { SliderStartValue = _previousProgress, ChestRewards = chest }));
    }

    /// <summary>
    /// The last wish may come true with the first stroke of a clearing. The player sees the last one, too, and then the quest that it has
    /// ended. They may still be clicking on the island, or be about to open a window themselves.
    /// </summary>
    private IEnumerator OpenAtRest(MapSideQuestsPopupData window)
    {
        yield return _lastDeed.WaitUntilSeen();
        // The limit counts from here, after the last deed was seen, not from the payment. Until
        // then the window waits while the player is busy or an unclaimed quest is in view;
        // afterwards it is queued regardless.
        var latest = Time.SceneNow + LongestWaitForRest;
        while ((!_restingPlayer.IsResting || _unclaimedQuests.IsAnySeen) && Time.SceneNow < latest) yield return null;
        _popupManager.Queue(window);
    }
}
