namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Somebody talks until the player has read it. When that is skipped it takes a moment to end, and isn't skipped again.</summary>
public abstract class TalkExecutor : CutsceneCommandExecutor, IPatientCommandExecutor
{
    private bool _isSkipped;

    public sealed override void Execute() => Talk().Then(Complete);

    public sealed override void Skip()
    {
        if (_isSkipped) return;
        _isSkipped = true;
        Leave();
    }

    public sealed override void ExecuteSkipped() => Complete();

    /// <returns>Resolved when it is over.</returns>
    protected abstract Promise Talk();
    protected abstract void Leave();
}
