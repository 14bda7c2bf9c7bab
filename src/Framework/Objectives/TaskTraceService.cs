namespace BrindleCove.Framework.Objectives;

/// <summary>Hears what <see cref="TaskTraceService"/> is told.</summary>
public interface ITaskTracerMember
{
    void DataInputForActiveTask(TaskTypes taskType, Dictionary<string, string> taskParameters);
}

/// <summary>
/// Hands reports of what the player did to those who count. Today there are only those for the task of their clan: sums without details,
/// and the same again until they are answered.
/// </summary>
public sealed class TaskTraceService
{
    private readonly List<ITaskTracerMember> _traceListeners = [];

    public void SubscribeForTaskTraceEvents(ITaskTracerMember listener) => _traceListeners.Add(listener);

    /// <summary>For who ends before the process does.</summary>
    public void Unsubscribe(ITaskTracerMember listener) => _traceListeners.Remove(listener);

    /// <param name="taskParameters">Key, value, key, value ...; "Target" is the amount.</param>
    public void DataInputForActiveTask(TaskTypes taskType, params string[] taskParameters)
    {
        // One for each report: whoever hears of this one may cause the next.
        var paramDict = new Dictionary<string, string>();
        for (var i = 0; i < taskParameters.Length; i += 2) paramDict.Add(taskParameters[i], taskParameters[i + 1]);
        for (var i = 0; i < _traceListeners.Count; i++) _traceListeners[i].DataInputForActiveTask(taskType, paramDict);
    }
}
