using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>Something the player did, as it is reported to every owner of quests.</summary>
public readonly record struct DeedReport(
    string TaskType, ITaskHandler? Handler, KeyValueParameters Parameters, int Amount, QuestNotifyStrategy Strategy)
{
    /// <param name="task">Of any quest.</param>
    /// <param name="ignoreMapIndex">It counts wherever it was done.</param>
    public bool CountsFor(QuestTaskModel task, bool ignoreMapIndex = false) =>
        task.TaskInfo.Type == TaskType && Handler?.MatchTaskParameters(task, Parameters, ignoreMapIndex) == true;
}

/// <summary>What came of a report: whether any task counted it, and the quests that are complete now.</summary>
public sealed record CountedDeed<TQuest>(bool IsCounted, IReadOnlyList<TQuest> Complete);

/// <summary>Counts what the player did for quests, whoever owns them.</summary>
/// <param name="progressed">Told of each task that counted, right after it did.</param>
/// <param name="taskCompleted">Told when a task reaches its target.</param>
/// <param name="skipsCompleteTasks">Otherwise a task goes on counting until its quest is complete.</param>
/// <param name="ignoresMap">Quests for which it doesn't matter on which map something was done.</param>
public sealed class QuestCounter<TQuest>(
    Action<TQuest, QuestTaskModel> progressed, Action<TQuest, QuestTaskModel>? taskCompleted = null, bool skipsCompleteTasks = false,
    Func<TQuest, bool>? ignoresMap = null)
    where TQuest : IQuestModel
{
    /// <summary>Nothing is finished or saved in here: whoever hears of a task may change the list of quests.</summary>
    public CountedDeed<TQuest> Count(IEnumerable<TQuest> quests, DeedReport deed)
    {
        var (isCounted, complete) = (false, new List<TQuest>());
        foreach (var quest in quests.ToList())
        {
            foreach (var task in quest.GetTaskModels())
            {
                if ((skipsCompleteTasks && task.IsProgressComplete()) || !deed.CountsFor(task, ignoresMap?.Invoke(quest) == true)) continue;
                isCounted = true;
                Count(quest, task, deed);
            }
            if (quest.AreAllProgressesComplete()) complete.Add(quest);
        }
        return new(isCounted, complete);
    }

    private void Count(TQuest quest, QuestTaskModel task, DeedReport deed)
    {
        var wasComplete = task.IsProgressComplete();
        task.DoProgress(deed.Strategy, deed.Handler!.CountFor(task, deed.Amount));
        progressed(quest, task);
        if (!wasComplete && task.IsProgressComplete()) taskCompleted?.Invoke(quest, task);
    }
}
