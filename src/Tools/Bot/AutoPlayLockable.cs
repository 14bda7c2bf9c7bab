using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Tools.Bot.Jobs;

namespace BrindleCove.Tools.Bot;

/// <inheritdoc cref="IAutoPlayLockable"/>
public abstract class AutoPlayLockable : IAutoPlayLockable
{
    [Inject] protected readonly AutoPlayJobController _autoPlayJobController = null!;

    public StringLockBin LockBin { get; } = new();
    public virtual string LockHash => GetType().Name;

    /// <summary>To wait for all jobs that it has given.</summary>
    protected Wait AllJobs => Wait.Until(IsUnlocked);

    public void Lock(string hash) => LockBin.Add(hash);
    public void Unlock(string hash) => LockBin.Remove(hash);
    public bool IsLocked() => LockBin.IsLocked();
    public bool IsUnlocked() => !LockBin.IsLocked();
    public void ClearLocks() => LockBin.Reset();

    /// <summary>Gives a job and lets one wait for all that were given.</summary>
    protected Wait Give<T>(AutoPlayJobParameters parameters) where T : AutoPlayJob
    {
        _autoPlayJobController.GenerateAndProcessJob<T>(parameters);
        return AllJobs;
    }

    /// <summary>Sees to it that so much of it is there, wherever it comes from.</summary>
    protected Wait Collect(ExchangeData needed) =>
        Give<AutoPlayCollectExchangeItemJob>(new AutoPlayCollectExchangeItemJobParameters(needed, this));

    /// <summary>Clears the way there.</summary>
    protected Wait Reveal(string map, Vector2I cell) =>
        Give<AutoPlayRevealPositionJob>(new AutoPlayRevealPositionJobParameters(map, cell, this));
}
