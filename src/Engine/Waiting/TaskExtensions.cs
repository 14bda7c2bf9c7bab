using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Waiting;

public static class TaskExtensions
{
    /// <summary>Nobody waits for it: its error goes to the log, a cancellation is silent.</summary>
    public static void Forget(this Task task) => _ = Watch(task);

    /// <summary>True instead of an exception if the task was cancelled.</summary>
    public static async Task<bool> WasCancelled(this Task task)
    {
        try
        {
            await task;
            return false;
        }
        catch (OperationCanceledException)
        {
            return true;
        }
    }

    private static async Task Watch(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Whoever cancelled it knows.
        }
        catch (Exception error)
        {
            App.Log(error, "a task");
        }
    }
}
