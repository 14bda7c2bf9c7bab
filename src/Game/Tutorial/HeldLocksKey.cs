using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Tutorial;

/// <summary>F8 writes into the log who holds which lock, and what lessons have left behind: for a game that ignores every touch.</summary>
public sealed class HeldLocksKey : Component
{
    [Inject] private readonly CheatManager _cheatManager = null!;
    [Inject] private readonly LessonHandovers _handovers = null!;

    public IEnumerable<string> Describe() => [.. HeldLocks.Find(), .. _handovers.Open.Select(handover => $"Left by a lesson: {handover}")];

    protected override void OnUpdate()
    {
        if (!Input.KeyDown(Key.F8) || !_cheatManager.CanCheat()) return;
        var held = Describe().ToList();
        App.Log(LogKind.Info, held.Count == 0 ? "Nobody holds a lock" : "Held locks:\n" + string.Join('\n', held));
    }
}
