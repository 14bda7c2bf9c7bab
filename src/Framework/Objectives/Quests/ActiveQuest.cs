/*
 * Holds the quests a player was given, each with its state, tasks and rewards, and finds them by
 * id, task or type. A quest is built from its definition or from a saved record, then moves from
 * state to state through ChangeState. For most states that method hands the quest back to its
 * manager, which updates the count of its type, fires a signal and saves. The collection keeps a
 * list, an id lookup and ids by type; adding or removing a quest doesn't touch the last of these.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Objectives.Quests;

/// <summary>A quest that the player was given. Only its manager changes it, and what works for that.</summary>
public sealed class ActiveQuest : ActiveObjectiveBase
{
    private readonly QuestManager _questManager;
    private Quest? _questInfo;

    public ActiveQuest(QuestManager questManager) =>
        (_questManager, requirementController) = (questManager, questManager.RequirementController);

    /// <param name="questManager">The owner.</param>
    /// <param name="questData">What it is about.</param>
    /// <param name="activate">Begins at once if its conditions hold.</param>
    /// <param name="rewards">In the place of those of the definition.</param>
    public ActiveQuest(QuestManager questManager, Quest questData, bool activate, IReadOnlyList<ExchangeData>? rewards) : this(questManager)
    {
        (Id, TypeId, _questInfo) = (questData.Id, questData.TypeId, questData);
        // Copied, so later changes to the caller's list don't reach the quest. Null gives an empty
        // list, and GetRewards then falls back to the definition.
        primaryRewards = [.. rewards ?? []];
        foreach (var task in questData.Tasks) ActiveTaskList.Add(new(task, this));
        if (activate) CheckQuestState(questData);
    }

    /// <summary>
    /// Sets the state directly instead of through ChangeState, so loading fires no signal and saves
    /// nothing. The manager fills TaskDetails later in CreateTaskObjects.
    /// </summary>
    public ActiveQuest(QuestManager questManager, WispQuestItemData saved) : this(questManager)
    {
        (Id, TypeId, QuestState) = (saved.Id, saved.QuestType, (QuestStateType)saved.QuestState);
        primaryRewards = saved.Rewards;
        foreach (var task in saved.Tasks) ActiveTaskList.Add(new(task, this));
    }

    public QuestStateType QuestState { get; set; }
    public List<ExchangeData> primaryRewards { get; } = [];

    /// <summary>None if content doesn't know it any more.</summary>
    public Quest? QuestInfo => _questInfo ??= _questManager.questCollection.FindQuestById(Id);

    /// <summary>
    /// An empty list counts as no override; the rewards are then read from the definition at each
    /// call.
    /// </summary>
    public IReadOnlyList<ExchangeData> GetRewards() => primaryRewards.Count > 0 ? primaryRewards : QuestInfo?.Rewards ?? [];

    public override bool IsRunning() => QuestState is QuestStateType.New or QuestStateType.Active or QuestStateType.Progress;

    public override bool IsEndedCompletely() => QuestState
        is QuestStateType.RewardExpired or QuestStateType.Accepted or QuestStateType.RewardBought or QuestStateType.Deleted
        or QuestStateType.AutoAccepted;

    /// <summary>
    /// Wider than running: finished and expired quests still show, and go on filling a place of
    /// their type.
    /// </summary>
    public override bool IsVisible() => IsRunning() || QuestState is QuestStateType.Finished or QuestStateType.Expired;
    public bool IsCompleted() => QuestState == QuestStateType.Finished;
    public bool IsDeleted() => QuestState == QuestStateType.Deleted;

    /// <summary>A quest whose tasks nobody can count isn't done: else a fault of content would give its rewards away.</summary>
    public override bool IsAllTasksCompleted() => (TaskDetails.Count > 0 || ActiveTaskList.Count == 0) && base.IsAllTasksCompleted();

    public void CheckQuestState(Quest questData)
    {
        // One step a call: a waiting quest becomes new at most, even if its tasks are done
        // already. No requirements count as met, since TrueForAll is true for an empty list.
        if (QuestState == QuestStateType.WaitingActivation)
        {
            if (questData.Requirements.TrueForAll(requirement => requirementController!.CheckRequirement(requirement)))
                ChangeState(QuestStateType.New);
        }
        else if (QuestState is QuestStateType.New or QuestStateType.Active && IsAllTasksCompleted()) ChangeState(QuestStateType.Finished);
    }

    public void ChangeState(QuestStateType state)
    {
        // Set first, since QuestStateChanged reads it to count the type and to save.
        QuestState = state;
        switch (state)
        {
            // Deleted and auto-accepted quests return before QuestStateChanged: no signal, no
            // save, no update of the type's count. Saving is left to the caller.
            case QuestStateType.Deleted:
                LogManager.LogAction(VelLogReason.QUEST_REMOVED, Id);
                return;
            case QuestStateType.AutoAccepted:
                LogManager.LogAction(VelLogReason.QUEST_AUTO_ACCEPTED, Id);
                return;
            case QuestStateType.New:
                // Fills TaskDetails, which the loop below goes through; tasks without a definition
                // or a counter aren't in it.
                _questManager.CreateTaskObjects(this);
                foreach (var task in TaskDetails) task.PreProcess();
                break;
        }
        _questManager.QuestStateChanged(this);
    }
}

/// <summary>What the player was given, by id and by type.</summary>
public sealed class ActiveQuestCollection
{
    private readonly List<ActiveQuest> _activeQuestList = [];
    private readonly Dictionary<int, ActiveQuest> _questLookUp = [];
    private readonly Dictionary<int, List<int>> _questTypeDict = [];

    /// <exception cref="ArgumentException">There is one of that id.</exception>
    public void AddActiveQuest(ActiveQuest q)
    {
        // First, because it throws for a known id and then leaves the list untouched.
        _questLookUp.Add(q.Id, q);
        _activeQuestList.Add(q);
    }

    public void RemoveActiveQuest(ActiveQuest q)
    {
        _questLookUp.Remove(q.Id);
        _activeQuestList.Remove(q);
    }

    public void ClearAll()
    {
        _activeQuestList.Clear();
        _questLookUp.Clear();
        _questTypeDict.Clear();
    }

    public ActiveQuest? FindQuestById(int qId) => _questLookUp.GetValueOrDefault(qId);

    /// <param name="filter">None: the list itself.</param>
    public IReadOnlyList<ActiveQuest> GetActiveQuests(Predicate<ActiveQuest>? filter = null) =>
        filter == null ? _activeQuestList : _activeQuestList.FindAll(filter);

    /// <summary>
    /// A task whose TaskInfo is null is not found.
    /// </summary>
    public ActiveTask? FindTaskById(int tId) => FindQuestFromTaskId(tId)?.ActiveTaskList.Find(task => task.TaskInfo?.Id == tId);
    public ActiveQuest? FindQuestFromTaskId(int tId) =>
        _activeQuestList.Find(quest => quest.ActiveTaskList.Exists(task => task.TaskInfo?.Id == tId));

    /// <param name="filter">Which ones take a place of their type.</param>
    public void RefreshQuestTypeDict(Predicate<ActiveQuest> filter)
    {
        _questTypeDict.Clear();
        foreach (var quest in _activeQuestList) UpdateQuestTypeDict(quest.Id, quest.TypeId, filter(quest));
    }

    /// <summary>
    /// Adding an id twice has no effect, so repeated state changes don't inflate the count. With
    /// quests 10 and 11 visible the type counts 2; once 10 is accepted its id goes and 1 is left.
    /// </summary>
    public void UpdateQuestTypeDict(int questId, int questTypeId, bool isActive)
    {
        var ids = _questTypeDict.GetOrCreate(questTypeId);
        if (!isActive) ids.Remove(questId);
        else if (!ids.Contains(questId)) ids.Add(questId);
    }

    public int GetTotalActiveQuestForType(int questTypeId) => _questTypeDict.GetValueOrDefault(questTypeId)?.Count ?? 0;
}
