namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Carries out one command, once.</summary>
public interface ICutsceneCommandExecutor
{
    /// <summary>Reads what the command says.</summary>
    /// <returns>Resolved when the command is over.</returns>
    Promise Init(CutsceneCommandInfo command);
    void Execute();

    /// <summary>
    /// The player skips, the scene is over, or it has waited too long: end as soon as whatever outlasts the scene is in place.
    /// </summary>
    void Skip();

    /// <summary>
    /// In place of <see cref="Execute"/> while the player skips: brings about at once whatever outlasts the scene. What is only there while
    /// it is played may be left out, and is then missing behind the place where skipping stops.
    /// </summary>
    void ExecuteSkipped();
}
