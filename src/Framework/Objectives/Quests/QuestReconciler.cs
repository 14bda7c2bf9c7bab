/*
 * Compares the loaded quests with the content and drops what the content no longer has. Quests are
 * marked deleted, single lost tasks and series are removed, and the result tells the manager
 * whether to save. It runs after loading and before the tasks are created.
 */
namespace BrindleCove.Framework.Objectives.Quests;

/// <summary>Brings the quests of a save in line with content that has changed since.</summary>
internal sealed class QuestReconciler(QuestCollection quests, SerialQuestCollection series, bool deleteEndedQuests)
{
    /// <summary>True if anything had to go.</summary>
    public bool Reconcile(ActiveQuestCollection active, ActiveSerialQuestCollection begun)
    {
        var hasChanged = false;
        var lost = new List<ActiveQuest>();
        foreach (var quest in active.GetActiveQuests())
        {
            var isKnown = quests.FindQuestById(quest.Id) != null;
            // An ended quest goes only if the setting asks for it and its definition is gone;
            // another goes if its definition or all its tasks are gone.
            if (quest.IsEndedCompletely() ? deleteEndedQuests && !isKnown : !isKnown || HasLostAllTasks(quest)) lost.Add(quest);
            else if (!quest.IsEndedCompletely()) hasChanged |= RemoveLostTasks(quest);
        }
        foreach (var quest in lost) quest.ChangeState(QuestStateType.Deleted);

        var ended = begun.GetActivatedSerialQuestIds().Where(id => series.FindSerialQuestById(id) == null).ToList();
        foreach (var id in ended) begun.RemoveSerialQuest(id);
        return hasChanged || lost.Count > 0 || ended.Count > 0;
    }

    private bool IsLost(ActiveTask task) => quests.FindTask(task.TaskId) == null;

    private bool HasLostAllTasks(ActiveQuest quest) => quest.ActiveTaskList.TrueForAll(IsLost);

    private bool RemoveLostTasks(ActiveQuest quest)
    {
        foreach (var task in quest.ActiveTaskList.Where(IsLost)) LogManager.LogAction(VelLogReason.QUEST_TASK_REMOVED, task.TaskId);
        return quest.ActiveTaskList.RemoveAll(IsLost) > 0;
    }
}
