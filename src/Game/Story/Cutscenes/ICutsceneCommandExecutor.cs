namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Carries out one command, once.</summary>
public interface ICutsceneCommandExecutor
{
    /// <summary>Reads what the command says.</summary>
    /// <returns>Resolved when the command is over.</returns>
    Promise Init(CutsceneCommandInfo command);
    void Execute();

    /// <summary>The player skips, or the scene is over: end now.</summary>
    void Skip();

    /// <summary>In place of <see cref="Execute"/> while the player skips: leaves everything as if the command had been seen.</summary>
    void ExecuteSkipped();
}
