using System.Collections;

namespace BrindleCove.Framework.Objectives;

/// <summary>The kinds of tasks that content describes. They can be asked for without the service at hand.</summary>
public sealed class TaskTypeService : Manager
{
    private static readonly PerGame<TaskTypeCollection> Types = new(() => new());

    /// <summary>None if there is no such kind.</summary>
    public static TaskType? GetTaskType(int id) => Types.Value.FindTaskByTaskType(id);

    public static TaskType? GetTaskType(string taskTypeName) => Types.Value.FindTaskByName(taskTypeName);

    /// <summary>Looks for its digits among the names, not for its number.</summary>
    public static TaskType? GetTaskType(TaskTypes taskType) => GetTaskType(taskType.ToString());

    protected override IEnumerator PreloadAssets() => ReadTable<TaskTypeCollection>(types => Types.Value = types);
}
