namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Makes the jobs, and knows all of the present task.</summary>
public sealed class AutoPlayJobController
{
    private const int MAX_ACTIVE_JOB_AMOUNT = 75;

    [Inject] private readonly Container _container = null!;

    /// <summary>Those that were done before an older one stay until the task ends.</summary>
    private readonly Queue<AutoPlayJob> _jobsOnProcess = [];
    private int _number;

    /// <summary>In the order in which they were given.</summary>
    public IReadOnlyCollection<AutoPlayJob> JobsOnProcess => _jobsOnProcess;

    /// <summary>It is neither queued nor started.</summary>
    public T GenerateJob<T>(AutoPlayJobParameters? parameters) where T : AutoPlayJob
    {
        var job = _container.New<T>();
        job.Init(parameters, ++_number);
        return job;
    }

    /// <summary>Its first step has run by the time this returns.</summary>
    public Routine GenerateAndProcessJob<T>(AutoPlayJobParameters? parameters) where T : AutoPlayJob
    {
        var job = GenerateJob<T>(parameters);
        _jobsOnProcess.Enqueue(job);
        return job.ProcessJob();
    }

    /// <summary>Only the oldest one leaves the queue.</summary>
    public void RemoveFromQueue(AutoPlayJob job)
    {
        if (_jobsOnProcess.TryPeek(out var first) && first == job) _jobsOnProcess.Dequeue();
    }

    /// <summary>Stops all of them, also those that a failure has left behind.</summary>
    public void Reset()
    {
        foreach (var job in _jobsOnProcess) job.StopProcess();
        _jobsOnProcess.Clear();
    }

    public bool IsExceedsMaxJobAmount() => _jobsOnProcess.Count > MAX_ACTIVE_JOB_AMOUNT;
    public bool IsLastJobStuck() =>
        _jobsOnProcess.TryPeek(out var first) && first.IsLocked() && first is { ActiveProcess: null, ActiveJobSpecificProcess: null };
}
