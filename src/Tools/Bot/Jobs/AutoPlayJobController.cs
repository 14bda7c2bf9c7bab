namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Makes the jobs, and knows which of them aren't done yet.</summary>
public sealed class AutoPlayJobController
{
    private const int MAX_ACTIVE_JOB_AMOUNT = 75;

    [Inject] private readonly Container _container = null!;

    private readonly List<AutoPlayJob> _jobsOnProcess = [];
    private int _number;

    /// <summary>In the order in which they were given.</summary>
    public IReadOnlyList<AutoPlayJob> JobsOnProcess => _jobsOnProcess;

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
        _jobsOnProcess.Add(job);
        return job.ProcessJob();
    }

    /// <summary>It is done.</summary>
    public void RemoveFromQueue(AutoPlayJob job) => _jobsOnProcess.Remove(job);

    /// <summary>Stops all of them, also those that a failure has left behind.</summary>
    public void Reset()
    {
        foreach (var job in _jobsOnProcess) job.StopProcess();
        _jobsOnProcess.Clear();
    }

    public bool IsExceedsMaxJobAmount() => _jobsOnProcess.Count > MAX_ACTIVE_JOB_AMOUNT;

    /// <summary>One has failed: whoever has given it would wait for ever.</summary>
    public bool IsLastJobStuck() => _jobsOnProcess.Exists(job => job.HasFailed);
}
