/*
 * Keeps the progress of a task in the "Target" counter of its ActiveTask and completes the task
 * when that reaches TargetQuantity. The factory sets ActiveTaskInfo and then calls
 * PrepareParameters, which reads the target and the conditions from content. PreProcess sets up
 * the counter. From then on TaskCallBack takes reports, drops those that don't meet the
 * conditions, and passes the rest through the counter to RefreshTaskState.
 */
using System.Globalization;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Objectives;

/// <summary>
/// Counts what is reported up to a target. Derive from it for a kind of task and register the class with the
/// <see cref="TaskFactory"/>.
/// </summary>
public abstract class TaskBase : ITask
{
    public const string TASK_PARAMETER_TARGET = "Target";
    public const string TASK_INPUT_ANY = "Any";
    public const string TASK_INPUT_ALL = "All";

    /// <summary>
    /// Holds the content's parameters, "Target" among them, which is why the comparison with a
    /// report has to leave that key out.
    /// </summary>
    protected readonly Dictionary<string, string> parameters = [];

    public ActiveTask ActiveTaskInfo { get; internal set; } = null!; // given by the factory
    /// <summary>
    /// Stays 1 when content gives no target.
    /// </summary>
    public int TargetQuantity { get; protected set; } = 1;

    /// <summary>Reports say how far the player is, not how much has been added.</summary>
    public virtual bool IsReachTask => false;

    private Task? Definition => ActiveTaskInfo.TaskInfo;

    public virtual void PreProcess()
    {
        ActiveTaskInfo.AddTaskCounter(TASK_PARAMETER_TARGET, 0);
        // Completes a task with a target of 0 at once, without waiting for a report.
        RefreshTaskState();
    }

    public virtual void OnFilteredProcess() { }

    public virtual SpritePath? GetThumbnail() => Definition?.Thumbnail;

    public virtual void PrepareParameters()
    {
        // A target that is no integer, or a key that comes twice, throws here; the factory catches
        // that and gives up this task alone. Because of Add, a second call on the same instance
        // throws too once there are parameters.
        foreach (var parameter in Definition?.TaskParameters ?? [])
        {
            if (parameter.Key == TASK_PARAMETER_TARGET) TargetQuantity = int.Parse(parameter.Value, CultureInfo.InvariantCulture);
            parameters.Add(parameter.Key, parameter.Value);
        }
    }

    public virtual void TaskCallBack(IReadOnlyDictionary<string, string>? valueDict)
    {
        if (valueDict == null || !IsAskedFor(valueDict)) return;
        var amount = ReadAmount(valueDict);
        // With the counter at 3, a report of 7 leads to 7 for a reach task and to 10 for the
        // others, before the cap.
        if (IsReachTask) ActiveTaskInfo.SetTaskCounter(TASK_PARAMETER_TARGET, amount);
        else ActiveTaskInfo.IncreaseTaskCounter(TASK_PARAMETER_TARGET, amount);
        RefreshTaskState();
    }

    public virtual void PostProcess() => ActiveTaskInfo.State = TaskState.Completed;

    public virtual void RefreshTaskState()
    {
        var value = ActiveTaskInfo.GetTaskCounter(TASK_PARAMETER_TARGET)?.Value ?? 0;
        // Caps what is stored: with a target of 10, a counter of 13 goes back to 10. The state is
        // only ever moved to completed here, so a lower report later doesn't reopen the task.
        ActiveTaskInfo.SetTaskCounter(TASK_PARAMETER_TARGET, Math.Min(value, TargetQuantity));
        if (value >= TargetQuantity) ActiveTaskInfo.State = TaskState.Completed;
    }

    public virtual void ShowGuidance() { }

    public virtual string? GetTargetText() =>
        ActiveTaskInfo.GetTaskCounter(TASK_PARAMETER_TARGET) is { } counter
            ? string.Create(CultureInfo.InvariantCulture, $"{counter.Value} / {TargetQuantity}")
            : null;

    /// <summary>Key, value, key, value ...</summary>
    public virtual string[] GetTranslationParameters() => [.. parameters.SelectMany(parameter => new[] { parameter.Key, parameter.Value })];

    public bool IsGenericParameter(string? name) => name is TASK_INPUT_ANY or TASK_INPUT_ALL;

    public string? GetParameterValueWithKey(string key) => Definition?.TaskParameters.Find(parameter => parameter.Key == key)?.Value;

    public bool HasExtraInfo() => !string.IsNullOrEmpty(Definition?.ExtraInfo);
    public string? GetExtraInfo() => Definition?.ExtraInfo;

    public bool CheckDictionaryWithLocalValue(IReadOnlyDictionary<string, string>? dict, string key, string value) =>
        dict != null && dict.TryGetValue(key, out var reported) && reported == value;

    /// <summary>From 0 to 1.</summary>
    public float GetTaskPercentage()
    {
        if (ActiveTaskInfo.GetTaskCounter(TASK_PARAMETER_TARGET) is not { } counter) return 0;
        // Dividing 0 by 0 would give NaN, which Clamp lets through, so a target of 0 goes by the
        // state instead.
        if (TargetQuantity == 0) return ActiveTaskInfo.IsCompleted() ? 1 : 0;
        return Math.Clamp(counter.Value / (float)TargetQuantity, 0, 1);
    }

    /// <summary>
    /// Each condition must be matched exactly by the report, and a key missing from the report
    /// counts as a mismatch. A task whose only parameter is the target accepts whatever is
    /// reported.
    /// </summary>
    private bool IsAskedFor(IReadOnlyDictionary<string, string> report) => parameters.All(parameter =>
        parameter.Key == TASK_PARAMETER_TARGET || parameter.Value == TASK_INPUT_ANY
        || CheckDictionaryWithLocalValue(report, parameter.Key, parameter.Value));

    private static int ReadAmount(IReadOnlyDictionary<string, string> report)
    {
        // A report without an amount counts as one, and so does an unreadable amount, after a line
        // in the log.
        if (!report.TryGetValue(TASK_PARAMETER_TARGET, out var text)) return 1;
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var amount)) return amount;
        App.Log(LogKind.Error, "Task target must be integer " + text);
        return 1;
    }
}
