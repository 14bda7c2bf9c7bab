using BrindleCove.Game.Common.Access;

namespace BrindleCove.Game.Tutorial;

/// <summary>F8 writes into the log who holds which lock: for makers whose game ignores every touch.</summary>
public sealed class HeldLocksKey : Component
{
    [Inject] private readonly CheatManager _cheatManager = null!;

    protected override void OnUpdate()
    {
        if (!Input.KeyDown(Key.F8) || !_cheatManager.CanCheat()) return;
        var held = HeldLocks.Find().ToList();
        LogManager.sendLogEvent(held.Count == 0 ? "Nobody holds a lock" : "Held locks:\n" + string.Join('\n', held), LogPriority.HIGH);
    }
}
