using System.Globalization;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Objectives;

/// <summary>The numbers are stored.</summary>
public enum TaskState
{
    Invalid = 0,
    InProgress = 1,
    Completed = 2,
    Accepted = 3,
    InCountdown = 4,
    CountdownFinish = 5,
}

/// <summary>How far the player is with one task.</summary>
public sealed class ActiveTask
{
    public ActiveTask() { }

    public ActiveTask(Task taskInfo, ActiveObjectiveBase owner)
    {
        TaskId = taskInfo.Id;
        TaskInfo = taskInfo;
        activeObjective = owner;
    }

    /// <exception cref="FormatException">A counter's value is no number.</exception>
    public ActiveTask(WispTaskItemData saved, ActiveObjectiveBase owner)
    {
        TaskId = saved.TaskId;
        State = (TaskState)saved.TaskState;
        activeObjective = owner;
        foreach (var counter in saved.TaskCounters) AddTaskCounter(counter.Key!, int.Parse(counter.Value!, CultureInfo.InvariantCulture));
    }

    public int TaskId { get; set; }

    /// <summary>In the order in which they were added.</summary>
    public List<KeyValueStringInt> TaskCounters { get; } = [];

    public TaskState State { get; set; } = TaskState.InProgress;

    /// <summary>None if content doesn't know the task, and for a saved one until its quest has looked it up.</summary>
    public Task? TaskInfo { get; set; }

    public ActiveObjectiveBase? activeObjective { get; set; }

    public void AddTaskCounter(string key, int value) => TaskCounters.Add(new(key, value));

    /// <summary>The first one of that key.</summary>
    public KeyValueStringInt? GetTaskCounter(string key) => TaskCounters.Find(counter => counter.Key == key);

    public bool HasTaskCounter(string key) => GetTaskCounter(key) != null;

    public void SetTaskCounter(string key, int value)
    {
        if (GetTaskCounter(key) is { } counter) counter.Value = value;
    }

    public void IncreaseTaskCounter(string key, int value)
    {
        if (GetTaskCounter(key) is { } counter) counter.Value += value;
    }

    public bool IsRunning() => State is TaskState.InProgress or TaskState.InCountdown or TaskState.CountdownFinish;
    public bool IsCompleted() => State is TaskState.Completed or TaskState.Accepted;
    public bool IsEndedCompletely() => State == TaskState.Accepted;
    public bool CheckXML() => TaskId > 0;
}
