/*
 * Plays a quest's tasks from a queue, one at a time, each with the handler for its type.
 * CheckQueue starts a task only while no routine is held; the callback given to the handler fires
 * AutoPlayTaskEndSignal, and OnTaskEnd then lets go of the routine and calls CheckQueue for the
 * next. Init must come before the first CheckQueue, and without Subscribe the chain stops after
 * one task. Reset also drops the waiting tasks, while the end of a task clears only the active
 * one.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;
using BrindleCove.Tools.Bot.Tasks;

namespace BrindleCove.Tools.Bot.Quests;

/// <summary>Plays the tasks of a quest, one after the other.</summary>
public sealed class AutoPlayTaskController
{
    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;
    [Inject] private readonly AutoPlayJobController _jobController = null!;
    [Inject] private readonly AutoPlayState _state = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly AutoPlayUtils _utils = null!;
    [Inject] private readonly Container _container = null!;

    private readonly Queue<QuestTaskModel> _taskQueue = [];
    private Dictionary<TaskType, AutoPlayTaskHandler> _autoPlayTaskHandlers = [];
    private AutoPlayErrandTaskHandler _errands = null!; // set by Init
    /// <summary>
    /// Stays set until ResetActiveTaskData, even when the routine has ended. After a task that
    /// failed without its end signal, CheckQueue starts nothing until a reset.
    /// </summary>
    private Routine? _activeTaskRoutine;

    public QuestTaskModel? ActiveTask { get; private set; }

    /// <summary>False also for a task that has failed.</summary>
    public bool IsTaskRunning => _activeTaskRoutine is { IsRunning: true };

    public void Init()
    {
        _errands = _container.New<AutoPlayErrandTaskHandler>();
        // ToDictionary throws if two handlers have the same TaskType.
        _autoPlayTaskHandlers = MakeHandlers().ToDictionary(handler => handler.TaskType);
    }

    /// <summary>
    /// By hand, one handler takes all types. Otherwise a type without a handler gives null, which
    /// CheckQueue reports as not found.
    /// </summary>
    public AutoPlayTaskPlayer? GetAutoPlayTaskHandler(TaskType type) =>
        _state.PlaysByHand ? _errands : _autoPlayTaskHandlers.GetValueOrDefault(type);

    public void Subscribe() => _signalBus.Subscribe<AutoPlayTaskEndSignal>(OnTaskEnd);
    public void Unsubscribe() => _signalBus.TryUnsubscribe<AutoPlayTaskEndSignal>(OnTaskEnd);

    public void AddTasksOfQuestProcessQueue(IQuestModel quest)
    {
        // Tasks still waiting stay in front, so Reset comes first when the quest changes. Nothing
        // starts before CheckQueue.
        foreach (var task in quest.GetTaskModels()) _taskQueue.Enqueue(task);
    }

    /// <summary>Begins the next task if none is played.</summary>
    public void CheckQueue()
    {
        // The order matters: a task is taken out only if none is active, else it would be lost.
        if (_activeTaskRoutine != null || !_taskQueue.TryDequeue(out var task)) return;
        ActiveTask = task;
        if (Enum.TryParse<TaskType>(task.TaskInfo.Type, out var type) && GetAutoPlayTaskHandler(type) is { } handler)
        {
            StartTaskRoutine(handler, task);
            return;
        }

        _signalBus.Fire(new AutoPlayAtEndSignal(AutoPlayToolTipReason.TaskTypeNotFound, "Type: " + task.TaskInfo.Type));
    }

    public void Reset()
    {
        _taskQueue.Clear();
        ResetActiveTaskData();
        _jobController.Reset();
    }

    private AutoPlayTaskHandler[] MakeHandlers() =>
    [
        _container.New<AutoPlayCollectResourceItemTaskHandler>(),
        _container.New<AutoPlayRevealPositionTaskHandler>(),
        _container.New<AutoPlayRevealMapItemTaskHandler>(),
        _container.New<AutoPlayRestoreMapItemTaskHandler>(),
        _container.New<AutoPlayCompleteEncounterTaskHandler>(),
        _container.New<AutoPlayStartProductionTaskHandler>(),
        _container.New<AutoPlayClearMapItemTaskHandler>(),
        _container.New<AutoPlayUpgradeTaskHandler>(),
        _container.New<AutoPlayClearPositionTaskHandler>(),
        _container.New<AutoPlayCraftResourceItemTaskHandler>(),
        _container.New<AutoPlayHaveDecorationItemTaskHandler>(),
        _container.New<AutoPlayInteractMapItemTaskHandler>(),
        _container.New<AutoPlayPlantTaskHandler>(),
        _container.New<AutoPlayHaveResourceItemTaskHandler>(),
    ];

    private void StartTaskRoutine(AutoPlayTaskPlayer handler, QuestTaskModel task)
    {
        _toolTipHandler.Animate(AutoPlayToolTipReason.TaskHandleStart, "Type: " + task.TaskInfo.Type, 1);
        handler.ClearLocks();
        var play = BeginNextFrame(handler.ProcessCo(task, () => _signalBus.Fire<AutoPlayTaskEndSignal>()));
        _activeTaskRoutine = _utils.StartCoroutine(Attempt.Run(play, AutoPlayFailureHandler.Log));
    }

    /// <summary>A task that is done already would else end before anybody knows its routine.</summary>
    private static IEnumerator BeginNextFrame(IEnumerator task)
    {
        // Otherwise the end signal could fire inside StartCoroutine: OnTaskEnd would clear a field
        // that is still null, and the finished routine stored afterwards would block the queue.
        yield return null;
        yield return task;
    }

    private void OnTaskEnd()
    {
        // Must come before CheckQueue, which returns while a routine is held.
        ResetActiveTaskData();
        _jobController.Reset();
        CheckQueue();
    }

    private void ResetActiveTaskData()
    {
        // After an end signal this stops the same routine whose callback fired it, so a handler
        // shouldn't leave work for after its callback.
        _activeTaskRoutine?.Stop();
        (_activeTaskRoutine, ActiveTask) = (null, null);
    }
}
