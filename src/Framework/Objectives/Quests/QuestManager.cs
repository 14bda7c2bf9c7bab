/*
 * Gives the player quests, counts their tasks and takes each quest through to its reward or
 * expiry. Initialization reads the content tables, loads the save, reconciles it with the content,
 * creates the countable tasks and only then hands out new quests. Later, reported deeds arrive in
 * DataInputForActiveTask, which completes tasks and then quests; AcceptQuest closes a finished one
 * and opens what follows. Most state changes come back from ActiveQuest.ChangeState through
 * QuestStateChanged, which updates the type's count, fires the signal and saves. LoadData replaces
 * the active collections and the series clock together.
 */
using System.Collections;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Objectives.Quests;

/// <summary>
/// Gives the player quests of several types, and counts their tasks. The story doesn't use it. Whoever does binds it, reports
/// all deeds that count and asks now and then for <see cref="CheckSerialQuestTimeOut"/>.
/// </summary>
public sealed class QuestManager : Manager, ITaskTracerMember
{
    private const int None = -1;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskTypeService _taskTypeService = null!;
    [Inject] private readonly TaskTraceService _taskTraceService = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IRequirementController _requirementController = null!;

    /// <summary>Ended quests that content doesn't know any more are deleted, too.</summary>
    [Inject(Id = "DeleteEndedQuests", Optional = true)] private readonly bool _deleteEndedQuests = false;

    /// <summary>The save forgets deleted quests.</summary>
    [Inject(Id = "RemoveDeletedQuestState", Optional = true)] private readonly bool _removeDeletedQuestState = false;

    /// <summary>These take a place of their type.</summary>
    private readonly Predicate<ActiveQuest> _questActiveRequirement = quest => quest.IsVisible();

    private SeriesClock _seriesClock = new(new());

    public QuestCollection questCollection { get; private set; } = new();
    public SerialQuestCollection serialQuestCollection { get; private set; } = new();
    public ObjectiveTypeCollection typeCollection { get; private set; } = new();
    public ActiveQuestCollection activeQuestCollection { get; private set; } = new();
    public ActiveSerialQuestCollection activeSerialQuestCollection { get; private set; } = new();

    /// <summary>Chooses among several quests; without it chance does.</summary>
    public Func<IReadOnlyList<Quest>, Quest?>? DefaultRandomQuestFunction { get; set; }

    public override void LoadData()
    {
        (activeQuestCollection, activeSerialQuestCollection) = (new(), new());
        // Before the early return, because the clock must work on the collection that was just
        // created, also when there is no record.
        _seriesClock = new(activeSerialQuestCollection);
        if (Record is not { } record) return;
        QuestRecord.Read(record, this, activeQuestCollection, activeSerialQuestCollection);
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        QuestRecord.Write(record, activeQuestCollection, activeSerialQuestCollection, _removeDeletedQuestState);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_QUESTS, record, isImmediate);
    }

    /// <summary>Gives the player what has come within their reach, as far as its type has room. True if there was anything.</summary>
    public bool CheckForNewAvailableQuests()
    {
        // Rebuilt from the quests themselves, since loading doesn't fill the count. Ended quests
        // aren't visible and so take no place.
        activeQuestCollection.RefreshQuestTypeDict(_questActiveRequirement);
        var hasBegun = false;
        foreach (var quest in questCollection.QuestList)
        {
            // CheckIsAvailable needs it as soon as a quest has requirements; ActivateRandomQuest
            // relies on this pass having set it.
            quest.requirementController = _requirementController;
            // A known quest is skipped in whatever state, so an accepted one isn't given again.
            if (activeQuestCollection.FindQuestById(quest.Id) != null || !HasPlace(quest) || !quest.CheckIsAvailable()) continue;
            // Only the first of a series begins here; ActiveNextSerialQuest brings the others one
            // by one.
            if (quest.IsSerialQuest && quest.SerialQuestInfo!.Index != 1) continue;
            // Raises the type's count at once through QuestStateChanged, so the next HasPlace sees
            // it: with a limit of 1 and quests 4 and 5 both available, 4 begins and 5 has to wait.
            ActivateQuest(quest, null);
            hasBegun = true;
        }
        if (hasBegun) Save();
        return hasBegun;
    }

    /// <summary>
    /// Does nothing if the player has the quest already, in whatever state. It checks neither
    /// requirements nor the type's limit; that is up to the caller.
    /// </summary>
    public void ActivateQuest(Quest qData, IReadOnlyList<ExchangeData>? rewards)
    {
        if (activeQuestCollection.FindQuestById(qData.Id) != null) return;
        var quest = Add(qData, rewards);
        // Before the change to new, because CreateTaskObjects fills TaskDetails in the order of
        // this list.
        SortTasks(quest);
        quest.ChangeState(QuestStateType.New);
        if (serialQuestCollection.FindSerialQuestByQuestId(qData.Id) is { } series && series.IsTimeLimitedQuest())
            activeSerialQuestCollection.ActivateSerialQuest(series);
        // Tasks may count as done from the start; no later report would then finish the quest.
        if (quest.IsAllTasksCompleted()) CompleteQuest(quest);
        LogManager.LogAction(VelLogReason.QUEST_ACTIVATED, qData.Id);
        Save();
    }

    /// <summary>The id of the quest that began; -1 if there was none to choose.</summary>
    public int ActivateRandomQuest(int type, IReadOnlyList<ExchangeData>? rewards = null,
        Func<IReadOnlyList<Quest>, Quest?>? randomQuestFunc = null)
    {
        var candidates = questCollection.QuestList.FindAll(quest =>
            quest.TypeId == type && activeQuestCollection.FindQuestById(quest.Id) == null && quest.CheckIsAvailable());
        if (candidates.Count == 0) return None;
        // The argument goes before the default function, and a random sample of one comes last.
        // The list is never empty here, so the index holds.
        var choose = randomQuestFunc ?? DefaultRandomQuestFunction ?? (quests => quests.SelectSample(1)[0]);
        if (choose(candidates) is not { } chosen) return None;
        // Passing the definition's rewards on stores them in the quest and so in the save; with
        // null, ActivateQuest would leave them to be read from content each time.
        ActivateQuest(chosen, rewards ?? chosen.Rewards);
        return chosen.Id;
    }

    /// <summary>The one that follows in its type.</summary>
    public void ActivateNextQuest(int lastQuestId, int questCategory)
    {
        // By id, whatever the order of the table. With ids 3, 7 and 9 of the type, 3 leads to 7;
        // 9, or an id not among them, leads to nothing, and so does a next quest the player
        // already has.
        var ofType = questCollection.QuestList.Where(quest => quest.TypeId == questCategory).OrderBy(quest => quest.Id).ToList();
        var last = ofType.FindIndex(quest => quest.Id == lastQuestId);
        if (last < 0 || last == ofType.Count - 1 || activeQuestCollection.FindQuestById(ofType[last + 1].Id) != null) return;
        Add(ofType[last + 1], null).ChangeState(QuestStateType.New);
    }

    public void ActivateNextQuest()
    {
        // The lowest id that isn't in the active collection, where ended quests stay too; type and
        // requirements play no part.
        var next = questCollection.QuestList.OrderBy(quest => quest.Id)
            .FirstOrDefault(quest => activeQuestCollection.FindQuestById(quest.Id) == null);
        if (next != null) ActivateQuest(next, null);
    }

    public void DeactivateQuest(int questId)
    {
        if (activeQuestCollection.FindQuestById(questId) is not { } quest) return;
        // RemoveActiveQuest doesn't touch the count of types, so the place is freed here.
        activeQuestCollection.UpdateQuestTypeDict(questId, quest.TypeId, false);
        activeQuestCollection.RemoveActiveQuest(quest);
        // The series forgets its start, so giving the quest again begins its time anew.
        if (serialQuestCollection.FindSerialQuestByQuestId(questId) is { } series && series.IsTimeLimitedQuest())
            activeSerialQuestCollection.RemoveSerialQuest(series.Id);
        Save();
    }

    public void ReActivateQuest(Quest qData)
    {
        // First, because ActivateQuest ignores a quest the player has. Task progress and rewards
        // set for this one are lost.
        DeactivateQuest(qData.Id);
        ActivateQuest(qData, null);
    }

    public void DataInputForActiveTask(TaskTypes taskType, Dictionary<string, string> taskParameters)
    {
        if (TaskTypeService.GetTaskType(taskType) is not { } type) return;
        // Runs over copies of the quests and their tasks, as a completed task can set off changes
        // and signals on the way.
        foreach (var quest in activeQuestCollection.GetActiveQuests(quest => quest.IsRunning()))
            foreach (var task in quest.TaskDetails.ToList())
                if (task.ActiveTaskInfo.TaskInfo?.Type == type.Id && task.ActiveTaskInfo.State != TaskState.Completed)
                    Report(quest, task, taskParameters);
    }

    public void CompleteQuest(ActiveQuest quest)
    {
        quest.ChangeState(QuestStateType.Finished);
        LogManager.LogAction(VelLogReason.QUEST_COMPLETE, quest.Id);
    }

    /// <summary>One that the player hasn't seen yet stays new.</summary>
    public void ProgressQuest(ActiveQuest quest)
    {
        if (quest.QuestState != QuestStateType.New) quest.ChangeState(QuestStateType.Progress);
    }

    /// <summary>The player has taken its gifts.</summary>
    public void AcceptQuest(ActiveQuest quest)
    {
        // First, because an accepted quest frees its place, which the calls below may fill.
        quest.ChangeState(QuestStateType.Accepted);
        // Before the general check, so that the follower in a series takes the place ahead of
        // other quests of its type.
        ActiveNextSerialQuest(quest);
        CheckForNewAvailableQuests();
        Save();
    }

    public void ActiveNextSerialQuest(ActiveQuest quest)
    {
        if (quest.QuestInfo is { IsSerialQuest: true } info && FindNextQuestInSerialQuestList(info) is { } next) ActivateQuest(next, null);
    }

    public void BuyExpiredSerialQuest(ActiveQuest quest)
    {
        quest.ChangeState(QuestStateType.RewardBought);
        LogManager.LogAction(VelLogReason.QUEST_EXPIRED_BUY, quest.Id);
    }

    public void FinishNextQuest()
    {
        activeQuestCollection.GetActiveQuests().FirstOrDefault(quest => quest.QuestState is QuestStateType.New or QuestStateType.Active)
            ?.ChangeState(QuestStateType.Finished);
        Save();
    }

    /// <summary>Does nothing for a task that no active quest has, or that nobody can count.</summary>
    public void FinishTask(ActiveTask activeTask)
    {
        var quest = activeQuestCollection.FindQuestFromTaskId(activeTask.TaskId);
        if (quest?.TaskDetails.Find(task => task.ActiveTaskInfo.TaskId == activeTask.TaskId) is not { } task) return;
        task.PostProcess();
        activeTask.State = TaskState.Completed;
        // Sets the counter to the target, so that a forced finish reads like a counted one.
        activeTask.SetTaskCounter(TaskBase.TASK_PARAMETER_TARGET, task.TargetQuantity);
        _signalBus.Fire(new TaskRefreshedSignal(task.ActiveTaskInfo));
        if (quest.IsAllTasksCompleted()) CompleteQuest(quest);
        Save();
    }

    public void SetTaskState(ActiveTask activeTask, TaskState state)
    {
        activeTask.State = state;
        _signalBus.Fire(new TaskRefreshedSignal(activeTask));
        Save();
    }

    /// <summary>
    /// Finished but not yet accepted; once accepted, a quest no longer counts.
    /// </summary>
    public int GetCompletedQuestCount() => activeQuestCollection.GetActiveQuests(quest => quest.IsCompleted()).Count;

    /// <summary>
    /// Without a filter the comparison is null != false, which is true, so all new quests pass.
    /// </summary>
    public IReadOnlyList<int> GetNewQuestIds(Predicate<ActiveQuest>? filter = null) =>
        [.. activeQuestCollection.GetActiveQuests(quest => quest.QuestState == QuestStateType.New && filter?.Invoke(quest) != false)
            .Select(quest => quest.Id)];

    public Quest? GetNextSerialQuest(Quest qData) =>
        serialQuestCollection.FindSerialQuestByQuestId(qData.Id)?.FindNextQuest(qData.SerialQuestInfo!.Index);

    /// <summary>
    /// None behind the last one, and none once the series is over. It goes by the rows of the table, which stand in the order of their
    /// numbers.
    /// </summary>
    public Quest? FindNextQuestInSerialQuestList(Quest questData)
    {
        var series = serialQuestCollection.FindSerialQuestByQuestId(questData.Id);
        // Index counts from 1 and the list from 0, so a quest's own Index is the position of its
        // follower. In a series of three, Index 1 gives Quests[1], the second; Index 3 isn't below
        // the count and gives null.
        var index = questData.SerialQuestInfo?.Index ?? 0;
        return series == null || index >= series.Quests.Count || _seriesClock.IsExpired(series) ? null : series.Quests[index];
    }

    /// <summary>From 0 to 1; 1 for what nobody counts.</summary>
    public float GetTaskPercentageFromTaskId(int taskId) =>
        activeQuestCollection.FindQuestFromTaskId(taskId)?.TaskDetails.Find(task => task.ActiveTaskInfo.TaskId == taskId) is { } task
        && task.ActiveTaskInfo.State != TaskState.Completed ? task.GetTaskPercentage() : 1;

    public TimeSpan TimeLeftAfterActivation(SerialQuest serialQuest) => _seriesClock.TimeLeftAfterActivation(serialQuest);
    public TimeSpan TimeLeftAfterExpiration(SerialQuest serialQuest) => _seriesClock.TimeLeftAfterExpiration(serialQuest);
    public bool IsSerialQuestExpired(SerialQuest serialQuest) => _seriesClock.IsExpired(serialQuest);
    public bool IsSerialQuestRewardExpired(SerialQuest serialQuest) => TimeLeftAfterExpiration(serialQuest) < TimeSpan.Zero;

    /// <summary>Ends what has run out of time.</summary>
    public void CheckSerialQuestTimeOut()
    {
        // The filter lets all through but makes GetActiveQuests return a new list, so a listener
        // that adds or removes quests can't break the loop.
        foreach (var quest in activeQuestCollection.GetActiveQuests(_ => true))
        {
            if (serialQuestCollection.FindSerialQuestByQuestId(quest.Id) is not { } series) continue;
            if (quest.IsRunning() && IsSerialQuestExpired(series))
            {
                activeSerialQuestCollection.ExpireSerialQuest(series); // first: the change of the quest saves both
                quest.ChangeState(QuestStateType.Expired);
                LogManager.LogAction(VelLogReason.QUEST_EXPIRED, quest.Id);
            }
            else if (quest.QuestState == QuestStateType.Expired && IsSerialQuestRewardExpired(series))
            {
                quest.ChangeState(QuestStateType.RewardExpired);
                LogManager.LogAction(VelLogReason.QUEST_EXPIRED_REMOVE, quest.Id);
            }
        }
    }

    internal IRequirementController RequirementController => _requirementController;

    /// <summary>
    /// Links each task to its quest and definition. One without a definition is logged, one for
    /// which TaskFactory gives nothing is passed over silently; both stay in ActiveTaskList but
    /// don't reach TaskDetails, to which this method appends.
    /// </summary>
    internal void CreateTaskObjects(ActiveQuest aQuest)
    {
        foreach (var task in aQuest.ActiveTaskList)
        {
            task.activeObjective = aQuest;
            task.TaskInfo = aQuest.QuestInfo?.FindTask(task.TaskId);
            if (task.TaskInfo == null) App.Log(LogKind.Error, "ActiveTask --> Couldn't find task data");
            else if (TaskFactory.CreateTask(task) is { } counted) aQuest.TaskDetails.Add(counted);
        }
    }

    internal void QuestStateChanged(ActiveQuest aQuest)
    {
        // Before the signal, so that listeners find the type's count up to date.
        activeQuestCollection.UpdateQuestTypeDict(aQuest.Id, aQuest.TypeId, _questActiveRequirement(aQuest));
        _signalBus.Fire(new QuestRefreshedSignal(aQuest));
        Save();
    }

    protected override bool CanInitialize() =>
        base.CanInitialize() && _dataManager.IsReady() && _requirementController.IsReady() && _taskTypeService.IsReady();

    protected override IEnumerator PreloadAssets()
    {
        ReadCollection<ObjectiveTypeCollection>(types => typeCollection = types ?? new());
        ReadCollection<QuestCollection>(quests => questCollection = quests ?? new());
        ReadCollection<SerialQuestCollection>(series => serialQuestCollection = series ?? new());
        yield return WaitForAssets();
    }

    protected override IEnumerator InitializeManager()
    {
        // The steps build on each other. Series are prepared from the quests before anything is
        // activated, lost tasks go before PrepareTasks would log them as missing, and tasks exist
        // before the trace service is subscribed to.
        MatchObjectiveTypes();
        serialQuestCollection.PrepareSerialQuests(questCollection.QuestList);
        LoadData();
        var hasChanged = UpdateActiveQuest();
        PrepareTasks();
        _taskTraceService.SubscribeForTaskTraceEvents(this);
        hasChanged |= CheckForNewAvailableQuests();
        hasChanged |= ValidateActiveQuest();
        // By now the definitions are attached, and SortTasks orders by them.
        foreach (var quest in activeQuestCollection.GetActiveQuests(quest => quest.IsRunning())) SortTasks(quest);
        SetManagerReady();
        if (hasChanged) Save();
        yield break;
    }

    private WispQuestsData? Record => _dataManager.GetData<WispQuestsData>(WispDataConstants.WISPDATA_KEYWORD_QUESTS);

    private void MatchObjectiveTypes()
    {
        foreach (var quest in questCollection.QuestList) quest.Type = typeCollection.GetObjectiveType(quest.TypeId);
    }

    /// <summary>Content may have changed since. True if that has changed the player's quests.</summary>
    private bool UpdateActiveQuest() => new QuestReconciler(questCollection, serialQuestCollection, _deleteEndedQuests)
        .Reconcile(activeQuestCollection, activeSerialQuestCollection);

    private void PrepareTasks()
    {
        // Ended quests come from the save as id and state only, so they have no tasks to create.
        foreach (var quest in activeQuestCollection.GetActiveQuests(quest => !quest.IsEndedCompletely())) CreateTaskObjects(quest);
    }

    private static void SortTasks(ActiveQuest quest)
    {
        // ToList runs the sort before Clear empties its source.
        var inOrder = quest.ActiveTaskList.OrderBy(task => task.TaskInfo).ToList();
        quest.ActiveTaskList.Clear();
        quest.ActiveTaskList.AddRange(inOrder);
    }

    private ActiveQuest Add(Quest qData, IReadOnlyList<ExchangeData>? rewards)
    {
        // Not activated in the constructor: the change to new saves, and the quest must be in the
        // collection by then.
        var quest = new ActiveQuest(this, qData, activate: false, rewards);
        activeQuestCollection.AddActiveQuest(quest);
        return quest;
    }

    /// <summary>
    /// At a limit of 2, a second quest fits while one is visible; a third doesn't.
    /// </summary>
    private bool HasPlace(Quest quest) =>
        activeQuestCollection.GetTotalActiveQuestForType(quest.TypeId) < typeCollection.GetObjectiveTypeLimit(quest.TypeId);

    private void Report(ActiveQuest quest, TaskBase task, Dictionary<string, string> taskParameters)
    {
        task.TaskCallBack(taskParameters);
        if (task.ActiveTaskInfo.State == TaskState.Completed)
        {
            task.PostProcess();
            LogManager.LogAction(VelLogReason.QUEST_TASK_COMPLETE, task.ActiveTaskInfo.TaskId);
            if (quest.IsAllTasksCompleted()) CompleteQuest(quest);
            else ProgressQuest(quest);
        }
        // Also for mere progress, and after the quest's own signal if that has changed.
        _signalBus.Fire(new TaskRefreshedSignal(task.ActiveTaskInfo));
    }

    /// <summary>Content may ask for less than before. True if that has completed any.</summary>
    private bool ValidateActiveQuest()
    {
        var hasCompleted = false;
        foreach (var quest in activeQuestCollection.GetActiveQuests(quest => quest.IsRunning()))
        {
            foreach (var task in quest.TaskDetails) task.RefreshTaskState();
            if (!quest.IsAllTasksCompleted()) continue;
            CompleteQuest(quest);
            hasCompleted = true;
        }
        return hasCompleted;
    }
}
