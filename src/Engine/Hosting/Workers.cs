namespace BrindleCove.Engine.Hosting;

/// <summary>Work on other threads whose results are wanted on the game's thread, in a later frame.</summary>
internal sealed class Workers : EngineSystem
{
    /// <summary>Never all of the processor: small things, for which the game may wait, find room between the large ones.</summary>
    private readonly TaskFactory _long =
        new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount - 2)).ConcurrentScheduler);

    /// <param name="work">No engine statics there.</param>
    /// <param name="done">Gets the result, or the error in its place.</param>
    /// <param name="takesLong">Such as reading a picture or a sound.</param>
    public void Run<T>(Func<T> work, Action<T?, Exception?> done, bool takesLong = false)
    {
        var (run, arrivals) = (Loop.Arrivals.RunNumber, Loop.Arrivals);
        if (Loop.Host.WorksInline) Work();
        else if (takesLong) _ = _long.StartNew(Work);
        else ThreadPool.QueueUserWorkItem(static call => call(), Work, preferLocal: false);

        void Work()
        {
            if (arrivals.RunNumber != run) return; // nobody waits for it any more, but the next run for its thread
            var (result, error) = Try(work);
            arrivals.Add(run, () => done(result, error));
        }
    }

    private static (T? Result, Exception? Error) Try<T>(Func<T> work)
    {
        try
        {
            return (work(), null);
        }
        catch (Exception error)
        {
            return (default, error);
        }
    }
}
