/*
 * Gives the player the quests of the running day, counts progress on the open ones and closes
 * those that are done. Progress comes in through NotifyProgress, which finishes full quests and
 * then refills the list: CheckNewQuests works out how many fit, ActivateAvailableQuests chooses
 * them and ActivateQuest adds them. The state lies in TideBook, shared with PeriodicQuestManager,
 * which sets week and day there and calls CheckNewQuests when a day begins.
 */
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Tides;

/// <summary>Hands out the quests of the day, counts what is done for them, and ends them.</summary>
public sealed class PeriodicQuestHandler : ITaskNotifyMember
{
    /// <summary>So many have room in the list.</summary>
    public const int ActiveQuestLimit = 4;

    [Inject] private readonly TideBook _book = null!;
    [Inject] private readonly PeriodicQuestDataManager _periodicQuestDataManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly CheatManager _cheatManager = null!;

    public ServiceState ServiceState => IsReady() ? ServiceState.Ready : ServiceState.WaitingStart;

    public bool IsReady() => _book.IsKept;

    /// <summary>
    /// A task counts here even if it is full already, as long as its quest is open. Types are
    /// compared by the name of the enum member, so the content must spell them the same way.
    /// </summary>
    public bool IsCounting(TaskType taskType) => _book.IsActive && Open.Any(
        quest => quest.TaskModels.Any(task => task.TaskInfo.Type == taskType.ToString()));

    public void NotifyProgress(
        string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount, QuestNotifyStrategy notifyStrategy)
    {
        if (!_book.IsActive || Open.Count == 0) return;
        var counter = new QuestCounter<PeriodicQuestModel>(
            (quest, task) => _signalBus.Fire(new PeriodicQuestTaskProgressSignal(quest, task)), TellTaskCompleted);
        var counted = counter.Count(Open, new(taskType, taskHandler, taskParameters, amount, notifyStrategy));
        // Where is lazy, so Open is asked just before a quest is finished, and one that has left
        // the list in the meantime isn't paid again. Refilling comes after the loop, because
        // finished quests free their places.
        foreach (var quest in counted.Complete.Where(Open.Contains)) FinishQuest(quest);
        if (counted.Complete.Count > 0) CheckNewQuests();
        if (counted.IsCounted) _book.Save();
    }

    /// <summary>As many as the day still has and the list has room for.</summary>
    public void CheckNewQuests()
    {
        var active = _book.Progress.GetActiveQuests().Count();
        // Finished quests of the day count in active, but not in Open. With 6 sets, 3 quests open
        // and 1 finished it is Min(6 - 4, 4 - 3) = 1. Without a day it is zero or less, and
        // nothing is handed out.
        var amount = Math.Min((_book.Day?.QuestSetList.Count ?? 0) - active, ActiveQuestLimit - Open.Count);
        if (amount > 0) ActivateAvailableQuests(amount);
    }

    /// <summary>One of each set that hasn't had its turn yet.</summary>
    public void ActivateAvailableQuests(int amount)
    {
        if (_book.Day is not { } day) return;
        var used = _book.Progress.GetActiveQuests().Select(quest => quest.SetId).ToHashSet();
        // A set without a suitable quest is dropped before Take, so it uses up none of the amount
        // and is tried again at the next call, when the player's level may be higher.
        var chosen = (
            from set in _periodicQuestDataManager.GetSortedQuestSetList(day)
            where !used.Contains(set.Id)
            let quest = _periodicQuestDataManager.GetSortedQuestList(set).Find(CanBeActivated)
            where quest != null
            select (quest, set.Id)).Take(amount).ToList();
        foreach (var (quest, setId) in chosen) ActivateQuest(quest, day.Id, setId);
        if (chosen.Count > 0) _book.Save();
    }

    public void ActivateQuest(PeriodicQuestData questData, int groupId, int setId)
    {
        var quest = new PeriodicQuestModel(groupId, setId, questData);
        Open.Add(quest);
        _signalBus.Fire(new PeriodicQuestActivatedSignal(quest));
        LogManager.LogAction(LogConstants.PERIODIC_QUEST_ACTIVATED, questData.QuestId);
    }

    /// <summary>Its rewards are promised here, and fly from where the player sees that it is done.</summary>
    public void FinishQuest(PeriodicQuestModel questModel)
    {
        var quest = questModel.QuestData;
        // The rewards are committed before the save and the signal, so listeners find Promises
        // filled and the quest already among the finished ones.
        questModel.Promises = _exchangeManagerWrapper.Commit(quest.Rewards, LogConstants.PERIODIC_QUEST_FINISHED, quest.QuestId);
        _book.Progress.SetQuestModelFinished(questModel);
        _book.Save();
        _signalBus.Fire(new PeriodicQuestCompletedSignal(questModel));
        LogManager.LogAction(LogConstants.PERIODIC_QUEST_FINISHED, quest.QuestId);
    }

    public bool CanBeActivated(PeriodicQuestData questData) => RequirementsCompleted(questData);

    public bool RequirementsCompleted(PeriodicQuestData questData) =>
        questData.Requirements.Values.All(requirement => RequirementCompleted(requirement.Key, requirement.Value));

    /// <summary>
    /// Met unless it is a MinLevel that can be read and lies above the player's level: "12" fails
    /// at level 11 and holds from 12 on. Other keys, and values that aren't whole numbers, hold
    /// nobody back.
    /// </summary>
    public bool RequirementCompleted(string reqKey, string value) =>
        reqKey != TaskRequirementConstants.MinLevel || !int.TryParse(value, out var level) || _levelManager.GetLevel() >= level;

    /// <summary>A second click on the same quest pays nothing.</summary>
    public void CheatFinishQuest(PeriodicQuestModel questModel, bool checkNew)
    {
        if (!IsCheatAllowed || !Open.Contains(questModel)) return;
        foreach (var task in questModel.TaskModels) task.ChangeProgress(task.TaskInfo.Target);
        FinishQuest(questModel);
        if (checkNew) CheckNewQuests();
    }

    public void CheatFinishActiveQuests()
    {
        if (!IsCheatAllowed) return;
        // Goes through a copy, since FinishQuest takes quests out of Open. AsEnumerable picks the
        // Reverse that leaves the list itself in its order.
        foreach (var quest in Open.AsEnumerable().Reverse().ToList()) CheatFinishQuest(quest, checkNew: false);
    }

    public void CheatFinishAllAndCheckNew()
    {
        if (!IsCheatAllowed) return;
        CheatFinishActiveQuests();
        CheckNewQuests();
    }

    private List<PeriodicQuestModel> Open => _book.Progress.ActiveUnfinishedQuestModels;
    private bool IsCheatAllowed => _cheatManager.IsCheatAllowed(CheatTypes.IN_GAME_OVERLAY);

    private void TellTaskCompleted(PeriodicQuestModel quest, QuestTaskModel task)
    {
        _signalBus.Fire(new PeriodicQuestTaskCompletedSignal(quest, task));
        LogManager.LogAction(LogConstants.PERIODIC_QUEST_TASK_FINISHED, quest.QuestData.QuestId);
    }
}
