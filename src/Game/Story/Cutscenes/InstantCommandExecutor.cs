namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>A command that is over as soon as it began, skipped or not.</summary>
public abstract class InstantCommandExecutor : CutsceneCommandExecutor
{
    public sealed override void Execute() => ExecuteSkipped();

    public sealed override void ExecuteSkipped()
    {
        Run();
        Complete();
    }

    protected abstract void Run();
}
