using System.Collections;
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>Finds the handler of a task type.</summary>
public sealed class TaskHandlersManager : Manager
{
    [Inject] private readonly List<ITaskHandler> _taskHandlers = [];

    private Dictionary<string, ITaskHandler> _taskHandlersByName = [];

    protected override bool IsUseAssetLoader => false;

    /// <param name="taskType">The name of a <see cref="TaskType"/>. None if nobody handles it.</param>
    public ITaskHandler? GetTaskHandler(string? taskType)
    {
        if (taskType != null) return _taskHandlersByName.GetValueOrDefault(taskType);
        LogManager.sendLogErrorEvent(
            "TaskHandler Exception", LogPriority.HIGH, nameof(TaskHandlersManager), nameof(GetTaskHandler),
            new Dictionary<string, object?>
            {
                ["Exception"] = "A task of the content has no type",
                ["TaskType"] = taskType,
                ["Dictionary"] = string.Join(',', _taskHandlersByName.Values),
            });
        return null;
    }

    /// <summary>As the game shows it; where nobody can tell, as it was counted.</summary>
    public int GetTrueProgress(QuestTaskModel task) => GetTaskHandler(task.TaskInfo.Type)?.GetTrueProgress(task) ?? task.Progress;

    /// <summary>Where the task is done; none if it isn't about one place.</summary>
    public MapCellHintData? FindGoal(QuestTaskModel task) =>
        (GetTaskHandler(task.TaskInfo.Type) as IMapCellHintableTask)?.GetHintableMapCell(task);

    /// <summary>Something lies ready for an open task of the quest, such as a product or all that a building costs.</summary>
    public bool IsAnyTaskReady(IQuestModel quest) => quest.GetTaskModels().Any(task =>
        !task.IsProgressComplete() && GetTaskHandler(task.TaskInfo.Type)?.IsTaskReadyToComplete(task) == true);

    protected override IEnumerator InitializeManager()
    {
        _taskHandlersByName = _taskHandlers.ToDictionary(handler => handler.TaskType.ToString());
        SetManagerReady();
        yield break;
    }
}
