namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>What all commands have in common. Completing twice does no harm.</summary>
public abstract class CutsceneCommandExecutor : ICutsceneCommandExecutor
{
    private readonly Promise _promise = new();

    public Promise Init(CutsceneCommandInfo command)
    {
        Read(command.Parameters);
        return _promise;
    }

    public abstract void Execute();
    public abstract void ExecuteSkipped();

    /// <summary>Unless it says otherwise, a command that has begun ends by itself.</summary>
    public virtual void Skip() { }

    protected virtual void Read(CutsceneCommandParameters parameters) { }
    protected void Complete() => _promise.Resolve();
}
