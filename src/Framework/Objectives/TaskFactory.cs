namespace BrindleCove.Framework.Objectives;

/// <summary>Knows which class counts which kind of task. Whoever brings a kind registers its class at the start.</summary>
public static class TaskFactory
{
    private static readonly PerGame<Dictionary<string, Type>> Classes = new(() => []);

    /// <summary>The last class of a name counts.</summary>
    public static void RegisterTaskType(string name, Type taskClass) => Classes.Value[name] = taskClass;

    /// <summary>None, with a line in the log, for a task that nobody can count.</summary>
    public static TaskBase? CreateTask(ActiveTask activeTask)
    {
        var typeId = activeTask.TaskInfo?.Type ?? 0;
        if (TaskTypeService.GetTaskType(typeId) is not { } type)
        {
            App.Log(LogKind.Error, "TaskFactory --> CreateTask error, TaskTypes not updated for id " + typeId);
            return null;
        }
        if (!Classes.Value.TryGetValue(type.Name, out var taskClass) || Activator.CreateInstance(taskClass) is not TaskBase task)
        {
            App.Log(LogKind.Error, type.Name + "Not found");
            return null;
        }

        task.ActiveTaskInfo = activeTask;
        return TryPrepare(task) ? task : null;
    }

    /// <summary>Without any task yet.</summary>
    public static TaskBase? CreateTask(TaskTypes type) =>
        Classes.Value.TryGetValue(type.ToString(), out var taskClass) ? Activator.CreateInstance(taskClass) as TaskBase : null;

    /// <summary>One wrong row of content mustn't take the player's other tasks along.</summary>
    private static bool TryPrepare(TaskBase task)
    {
        try
        {
            task.PrepareParameters();
            return true;
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            App.Log(LogKind.Error, $"Task {task.ActiveTaskInfo.TaskId} has parameters that can't be read: {e.Message}");
            return false;
        }
    }
}
