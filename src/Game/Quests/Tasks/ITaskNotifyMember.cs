using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>Owns quests and hears of everything that a task may count.</summary>
public interface ITaskNotifyMember : ICountsGoods
{
    void NotifyProgress(
        string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount, QuestNotifyStrategy notifyStrategy);

    void NotifyProgress(
        TaskType taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount, QuestNotifyStrategy notifyStrategy) =>
        NotifyProgress(taskType.ToString(), taskHandler, taskParameters, amount, notifyStrategy);

    /// <summary>One of its open tasks counts this. What happens thousands of times is only reported if somebody says so.</summary>
    bool IsCounting(TaskType taskType);
}
