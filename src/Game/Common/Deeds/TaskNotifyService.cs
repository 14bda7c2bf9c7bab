using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Common.Deeds;

/// <summary>
/// The one way in which play reports what the player did. Every owner of quests hears of it, and counts it where a task
/// asks for it.
/// </summary>
public sealed class TaskNotifyService : Service
{
    [Inject] private readonly List<ITaskNotifyMember> TraceListeners = [];
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [.. TraceListeners];

    /// <summary>
    /// Only this answers early. Whoever names the service among their dependencies waits for all owners of quests: none of these may wait
    /// for them in turn, and each must end Ready.
    /// </summary>
    public override bool IsReady() => _taskHandlersManager.IsReady();

    /// <param name="taskType">What was done.</param>
    /// <param name="parameters">To what, and where: see <see cref="TaskParameterConstants"/>.</param>
    /// <param name="amount">How often or how much.</param>
    /// <param name="notifyStrategy">Whether the amount comes on top of the progress or replaces it.</param>
    public void NotifyProgress(TaskType taskType, KeyValueParameters parameters, int amount, QuestNotifyStrategy notifyStrategy) =>
        NotifyProgress(taskType.ToString(), parameters, amount, notifyStrategy);

    /// <inheritdoc cref="NotifyProgress(TaskType, KeyValueParameters, int, QuestNotifyStrategy)"/>
    public void NotifyProgress(string taskType, KeyValueParameters parameters, int amount, QuestNotifyStrategy notifyStrategy)
    {
        var handler = _taskHandlersManager.GetTaskHandler(taskType);
        foreach (var listener in TraceListeners)
        {
            try
            {
                listener.NotifyProgress(taskType, handler, parameters, amount, notifyStrategy);
            }
            catch (Exception e)
            {
                // The others have quests that count this, too, and whoever reports it is in the middle of something.
                LogManager.sendLogErrorEvent(
                    "Cannot count task progress", LogPriority.HIGH, nameof(TaskNotifyService), nameof(NotifyProgress),
                    new Dictionary<string, object?> { ["TaskType"] = taskType }.AppendExceptionExtra(e));
            }
        }
    }

    /// <summary>Ask before reporting what happens thousands of times.</summary>
    public bool IsAnybodyCounting(TaskType taskType) => TraceListeners.Exists(listener => listener.IsCounting(taskType));
}
