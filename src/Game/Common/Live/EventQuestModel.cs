/*
 * Keeps the state and task progress of one event quest while it is played, and carries both to and
 * from the save. Read builds a model from the quest's definition and lays the saved numbers over
 * it; ToWispData writes them out again under the same ids.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Common.Live;

/// <summary>How far a quest of an event is. The numbers stand in saves.</summary>
public enum QuestState
{
    Activated = 0,

    /// <summary>Done, and its pay waits.</summary>
    Finished = 1,
    Claimed = 2,

    /// <summary>Something else comes first.</summary>
    Waiting = 3,
}

/// <summary>A quest of an event in play.</summary>
public sealed class EventQuestModel(EventQuestInfo questInfo) : IQuestModel
{
    public EventQuestInfo QuestInfo { get; } = questInfo;
    public IReadOnlyList<QuestTaskModel> TaskModels { get; } = [.. questInfo.Tasks.Select(task => new QuestTaskModel(questInfo, task))];
    public QuestState State { get; set; } = QuestState.Waiting;
    /// <summary>
    /// Not written by ToWispData, so a quest that was just read has none.
    /// </summary>
    public IReadOnlyList<PromisedReward> Promises { get; set; } = [];

    public bool IsCompleted => State is QuestState.Finished or QuestState.Claimed;
    public bool IsEventStoryQuest => QuestInfo.IsEventStoryQuest;
    public bool IsEventWideQuest => QuestInfo.IsEventWideQuest;

    public static EventQuestModel Read(EventQuestInfo info, WispEventQuestProgressData saved)
    {
        var quest = new EventQuestModel(info) { State = (QuestState)saved.State };
        // Goes by the tasks of the definition, matched by id: one that the save lacks gets 0, and
        // a saved one without a match is dropped.
        foreach (var task in quest.TaskModels)
            task.ChangeProgress(saved.Tasks.Find(other => other.TaskId == task.TaskInfo.TaskId)?.Progress ?? 0);
        return quest;
    }

    public BaseQuestInfo GetQuestInfo() => QuestInfo;
    public IReadOnlyList<QuestTaskModel> GetTaskModels() => TaskModels;

    /// <summary>
    /// Leaves State alone, so IsCompleted stays false for an Activated quest until State is set
    /// too.
    /// </summary>
    public void CompleteTasks()
    {
        foreach (var task in TaskModels) task.ChangeProgress(task.TaskInfo.Target);
    }

    public WispEventQuestProgressData ToWispData() => new()
    {
        QuestId = QuestInfo.QuestId,
        State = (int)State,
        Tasks = [
            .. TaskModels.Select(task => new WispEventQuestTaskProgressData { TaskId = task.TaskInfo.TaskId, Progress = task.Progress })],
    };
}
