namespace BrindleCove.Engine.Hosting;

/// <summary>
/// Static state that outlives a restart inside the process. Whoever keeps some puts it back on <see cref="Reset"/>, so
/// that each test begins like a new process.
/// </summary>
public static class ProcessState
{
    public static event Action? Reset;

    public static void BeginAnew() => Reset?.Invoke();
}
