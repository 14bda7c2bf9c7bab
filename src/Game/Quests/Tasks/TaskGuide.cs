using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>Leads to where a task can be done, for as long as there is something left to do.</summary>
public sealed class TaskGuide
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly GuidePurpose _guidePurpose = null!;

    public void LeadTo(QuestTaskModel task)
    {
        _signalBus.Fire(new TaskHintStartedSignal(task));
        _guidePurpose.Lead(task.IsProgressComplete, () => _taskHandlersManager.GetTaskHandler(task.TaskInfo.Type)?.ShowHint(task));
    }
}
