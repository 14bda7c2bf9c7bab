using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>Lets the island fall silent while something else has the screen. Whoever works there goes on.</summary>
public sealed class SceneInterruptManager : Manager
{
    private IReadOnlyList<IInterruptible> _interrupted = [];

    protected override bool IsUseAssetLoader => false;

    /// <summary>Also those that are inactive now.</summary>
    public void LockAll()
    {
        if (_interrupted.Count > 0) return;
        _interrupted = Scenes.All<IInterruptible>(inactive: true);
        foreach (var part in _interrupted) part.LockInterrupt();
    }

    /// <summary>Those that <see cref="LockAll"/> had found.</summary>
    public void UnlockAll()
    {
        foreach (var part in _interrupted) part.UnlockInterrupt();
        _interrupted = [];
    }
}
