namespace BrindleCove.Engine.Waiting;

public static class TaskExtensions
{
    /// <summary>Nobody waits for it: its error goes to the log, a cancellation is silent.</summary>
    public static void Forget(this Task task) => throw new NotImplementedException();

    /// <summary>True instead of an exception if the task was cancelled.</summary>
    public static Task<bool> WasCancelled(this Task task) => throw new NotImplementedException();
}
