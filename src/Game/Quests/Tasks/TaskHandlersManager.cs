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
    public ITaskHandler? GetTaskHandler(string taskType) => _taskHandlersByName.GetValueOrDefault(taskType);

    /// <summary>Something of the quest could be ended now.</summary>
    public bool IsAnyTaskReady(IQuestModel quest) =>
        quest.GetTaskModels().Any(task => GetTaskHandler(task.TaskInfo.Type)?.IsTaskReadyToComplete(task) ?? false);

    protected override IEnumerator InitializeManager()
    {
        _taskHandlersByName = _taskHandlers.ToDictionary(handler => handler.TaskType.ToString());
        SetManagerReady();
        yield break;
    }
}
