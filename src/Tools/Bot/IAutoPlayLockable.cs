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
