using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

/// <summary>
/// Leads the player through the story: opens quests, counts what is done for them, and ends them. What a quest pays is
/// committed in the call in which it ends, and given when the player sees it arrive.
/// </summary>
public sealed class StoryQuestManager : Manager, IStoryQuestManager, ITaskNotifyMember, IDataResettable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly BadgeManager _badgeManager = null!;
    [Inject] private readonly TaskGuide _taskGuide = null!;

    private readonly StoryQuestLog _log = new();
    private StoryQuestCollection? _storyQuestCollection;
    private Routine? _finishedCheck;

    /// <summary>Nobody could celebrate a quest before, and those that lie behind the player end by themselves first.</summary>
    private bool _isIslandSeen;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_dataManager, _levelManager, _mapPlacementDataManager, _expeditionManager, _taskHandlersManager, _exchangeManagerWrapper];

    public StoryQuestCollection GetCollection() => Story;
    public StoryQuestInfo? GetStoryQuestInfo(int questId) => Story.InfosById.GetValueOrDefault(questId);
    public StoryQuestModel? GetStoryQuestModel(int questId) => _log.Find(questId);
    public IReadOnlyList<StoryQuestInfo> GetNoQuestRequiredInfos() => Story.NoQuestRequiredInfos;

    public bool IsActive(int questId) => _log.Find(questId) != null;
    public bool IsFinished(int questId) => _log.Finished.Contains(questId);
    public List<int> GetActiveQuestsIds() => [.. _log.Active.Select(model => model.QuestInfo.QuestId)];
    public List<StoryQuestModel> GetActiveQuests() => [.. _log.Active];
    public IReadOnlySet<int> GetFinishedQuestsIds() => _log.Finished;
    public List<StoryQuestInfo> GetFinishedQuests() => [.. _log.Finished.Select(GetStoryQuestInfo).OfType<StoryQuestInfo>()];

    public bool HasAnyActiveQuestHaveTaskType(TaskType taskType, out StoryQuestInfo? questInfo)
    {
        questInfo = _log.Active.FirstOrDefault(model => DoesQuestModelHaveTaskType(model, taskType))?.QuestInfo;
        return questInfo != null;
    }

    public bool DoesQuestModelHaveTaskType(IQuestModel model, TaskType taskType) =>
        model.GetTaskModels().Any(task => task.TaskInfo.IsOf(taskType));

    public bool IsTaskActiveInAnyQuest(TaskType taskType) => HasAnyActiveQuestHaveTaskType(taskType, out _);

    /// <summary>A task that is complete goes on counting until its quest is.</summary>
    public bool IsCounting(TaskType taskType) =>
        _log.Active.Any(model => DoesQuestModelHaveTaskType(model, taskType) && !model.AreAllProgressesComplete());

    public ITaskHandler? GetTaskHandler(string taskType) => _taskHandlersManager.GetTaskHandler(taskType);

    public bool IsAnyTaskReady(IQuestModel model) => _taskHandlersManager.IsAnyTaskReady(model);

    public void ShowHint(QuestTaskModel task) => _taskGuide.LeadTo(task);

    public void CheckNewQuests()
    {
        // Before the start has ended nothing can be saved, and a quest that isn't saved is opened once more later.
        if (!IsReady()) return;
        var opened = Story.StoryQuests.Where(CanBegin).ToList();
        if (opened.Count == 0) return;

        var models = opened.ConvertAll(_log.Begin);
        Save();
        foreach (var model in models) Announce(model);
        StartFinishedCheck();
    }

    public void NotifyProgress(
        string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount, QuestNotifyStrategy notifyStrategy)
    {
        var counted = new QuestCounter<StoryQuestModel>(TellProgress, TellTaskCompleted).Count(
            _log.Active.Where(model => !model.AreAllProgressesComplete()),
            new(taskType, taskHandler, taskParameters, amount, notifyStrategy));
        if (counted.IsCounted) Save();
        FinishAll(counted.Complete);
    }

    /// <summary>Owes the player its rewards and ends it.</summary>
    public void FinishQuest(StoryQuestModel model)
    {
        var quest = model.QuestInfo;
        model.Promises = _exchangeManagerWrapper.Commit(quest.Rewards, LogConstants.QUEST_FINISHED, quest.QuestId);
        End(model);
    }

    public void AutoFinishQuest(StoryQuestModel model, bool giveRewards)
    {
        var quest = model.QuestInfo;
        if (giveRewards) model.Promises = _exchangeManagerWrapper.HandleConditionalExchange(
            quest.Rewards, LogConstants.QUEST_FINISHED, quest.QuestId, forceProcess: true);
        End(model);
        _signalBus.Fire(new StoryQuestClaimedSignal(model));
        LogManager.LogAction(LogConstants.QUEST_AUTO_FINISHED, quest.QuestId);
    }

    /// <summary>Repairs a save in which a quest is done, but not those before it.</summary>
    public void AutoFinishBackwards()
    {
        if (_log.FinishBackwards(Story)) Save();
    }

    /// <summary>The scenes so far of the story that begins on a map, wherever it leads. None if none begins there.</summary>
    public List<string> GetCutscenePlaylist(string mapIndex) => CutscenePlaylist.Of(mapIndex, Story, _log.Finished);

    public string GetLogExtraForLevelUp() => "[" + string.Join(',', (Record?.QuestsWithString ?? []).Select(quest => quest
        .Replace("sqpi", "QuestID", StringComparison.Ordinal).Replace("sqpt", "Tasks", StringComparison.Ordinal)
        .Replace("stpi", "TaskID", StringComparison.Ordinal).Replace("stpp", "TaskProgress", StringComparison.Ordinal))) + "]";

    /// <summary>For the staff's tools, once they have written the record.</summary>
    public void LoadDataCheat() => LoadData();

    /// <summary>For the staff's tools: it counts as done, and nobody hears of it.</summary>
    public void FinishQuestCheat(int questId)
    {
        LoadDataCheat();
        _log.Finish(questId);
        Save();
    }

    public IEnumerator ResetData()
    {
        _log.Clear();
        Save();
        yield break;
    }

    public override void LoadData()
    {
        if (Record is { } record) _log.Read(record, Story, _levelManager.GetLevel());
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        _log.Write(record);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS, record, isImmediate);
    }

    protected override IEnumerator PreloadAssets() =>
        ReadNeededTable<StoryQuestCollection>(collection => _storyQuestCollection = collection);

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        yield return LoadMapsOfActiveQuests();
        Listen<LevelChangedSignal>(CheckNewQuests);
        Listen<ExpeditionSeenFirstTimeSignal>(CheckNewQuests);
        Listen<ExpeditionVisibleSignal>(StartFinishedCheck);
        Listen<MainSceneVisibleSignal>(() =>
        {
            _isIslandSeen = true;
            StartFinishedCheck();
        });
        Listen<SailUpgradeStageCompleteSignal>(StartFinishedCheck); // what was to be gathered for it is no longer needed
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            // Some of them may have gone before the quest began: then this was the last, but not the last that it counts.
            if (signal.IsCompletelyRemoved && IsWanted(signal.MapItem.Definition)) StartFinishedCheck();
        });
        SetManagerReady();
    }

    private StoryQuestCollection Story => _storyQuestCollection ?? throw new InvalidOperationException("The story isn't read yet");
    private WispStoryQuestsData? Record => _dataManager.GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS);

    private bool CanBegin(StoryQuestInfo quest) =>
        !IsActive(quest.QuestId) && !IsFinished(quest.QuestId)
        && _levelManager.GetLevel() >= quest.RequiredLevel
        && _expeditionManager.GetExpeditionState(quest.MapIndex) != ExpeditionState.Finished
        && quest.RequiredQuestIds.TrueForAll(IsFinished);

    private bool IsWanted(MapItemDefinition item) => _log.Active.SelectMany(model => model.TaskModels)
        .Any(task => !task.IsProgressComplete() && task.TaskInfo.WantsCleared(item));

    private void Announce(StoryQuestModel model)
    {
        var questId = model.QuestInfo.QuestId;
        _badgeManager.AddBadge(QuestBadges.Of(questId));
        _signalBus.Fire(new StoryQuestActivatedSignal(model));
        _signalBus.Fire(new AnyStoryQuestActivatedSignal(model));
        LogManager.LogAction(LogConstants.QUEST_ACTIVATED, questId);
        if (DoesQuestModelHaveTaskType(model, TaskType.UpgradeSail))
            LogManager.LogAction(LogConstants.SAIL_UPGRADE_QUEST_ACTIVATED, questId);
    }

    private void TellProgress(StoryQuestModel model, QuestTaskModel task) => _signalBus.Fire(new StoryQuestTaskProgressSignal(model, task));

    private void TellTaskCompleted(StoryQuestModel model, QuestTaskModel task)
    {
        _signalBus.Fire(new StoryQuestTaskCompleteSignal(model, task));
        LogManager.LogAction(LogConstants.TASK_FINISHED, model.QuestInfo.QuestId);
    }

    private void FinishAll(IReadOnlyList<StoryQuestModel> models)
    {
        if (!_isIslandSeen) return; // what is done during the start is found again then

        // Whoever hears of the first one may have ended another.
        foreach (var model in models.Where(model => _log.Find(model.QuestInfo.QuestId) == model)) FinishQuest(model);
        if (models.Count > 0) CheckNewQuests();
    }

    private void End(StoryQuestModel model)
    {
        var questId = model.QuestInfo.QuestId;
        _log.Finish(questId);
        Save();
        _signalBus.Fire(new StoryQuestFinishedSignal(model));
        _signalBus.Fire(new AnyStoryQuestFinishedSignal(model));
        _badgeManager.ClearBadge(QuestBadges.Of(questId));
        LogManager.LogAction(LogConstants.QUEST_FINISHED, questId);
    }

    private void StartFinishedCheck()
    {
        if (_finishedCheck is { IsRunning: true }) return;
        _finishedCheck = StartRoutine(Attempt.Run(FinishWhatIsDone(), error => LogManager.sendLogErrorEvent(
            "Can't tell what is done", LogPriority.HIGH, nameof(StoryQuestManager), nameof(FinishWhatIsDone), error.GetExtra())));
    }

    /// <summary>What a quest asks for may have been done before it began, or while nobody counted.</summary>
    private IEnumerator FinishWhatIsDone()
    {
        yield return LoadMapsOfActiveQuests();
        _finishedCheck = null;
        var finished = GetActiveQuests().FindAll(model => model.AreAllProgressesComplete() || IsDoneInTruth(model));
        FinishAll(finished);
        CheckNewQuests(); // a newer version may go on where the story had ended
    }

    private bool IsDoneInTruth(StoryQuestModel model)
    {
        var isChanged = false;
        foreach (var task in model.TaskModels.Where(task => !task.IsProgressComplete())) isChanged |= CorrectProgress(model, task);
        if (isChanged) Save();
        return model.AreAllProgressesComplete();
    }

    private bool CorrectProgress(StoryQuestModel model, QuestTaskModel task)
    {
        var progress = _taskHandlersManager.GetTrueProgress(task);
        if (progress == task.Progress) return false;
        task.ChangeProgress(progress);
        TellProgress(model, task);
        // Not logged, on purpose: TASK_FINISHED stands for what a deed has finished, not for what was found done.
        if (task.IsProgressComplete()) _signalBus.Fire(new StoryQuestTaskCompleteSignal(model, task));
        return true;
    }

    private IEnumerator LoadMapsOfActiveQuests() => _mapPlacementDataManager.LoadMapsOf(_log.Active.Select(model => model.QuestInfo));
}
