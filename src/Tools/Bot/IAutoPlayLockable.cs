using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Tools.Bot;

/// <summary>Gives jobs and is locked by each of them until it is done.</summary>
public interface IAutoPlayLockable
{
    StringLockBin LockBin { get; }

    /// <summary>The key with which it locks its own giver.</summary>
    string LockHash { get; }
    void Lock(string hash);
    void Unlock(string hash);
    bool IsLocked();
    bool IsUnlocked();
    void ClearLocks();
}

/// <inheritdoc cref="IAutoPlayLockable"/>
public abstract class AutoPlayLockable : IAutoPlayLockable
{
    public StringLockBin LockBin { get; } = new();
    public virtual string LockHash => GetType().Name;

    /// <summary>To wait for all jobs that it has given.</summary>
    protected Wait AllJobs => Wait.Until(IsUnlocked);

    public void Lock(string hash) => LockBin.Add(hash);
    public void Unlock(string hash) => LockBin.Remove(hash);
    public bool IsLocked() => LockBin.IsLocked();
    public bool IsUnlocked() => !LockBin.IsLocked();
    public void ClearLocks() => LockBin.Reset();
}
