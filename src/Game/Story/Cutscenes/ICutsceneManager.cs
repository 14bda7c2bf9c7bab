namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>The scenes of the story.</summary>
public interface ICutsceneManager : IService
{
    /// <exception cref="KeyNotFoundException">There is no such scene.</exception>
    CutsceneInfo GetCutsceneInfo(string name);

    /// <summary>None where there is no such scene: a save may name one that the content has lost.</summary>
    CutsceneInfo? FindCutsceneInfo(string name);

    /// <summary>Plays a scene now, whatever else is on the screen. Quests leave that to the queue.</summary>
    /// <returns>Resolved when the scene is over, however it ended. Never if another one is played before that.</returns>
    Promise PlayCutscene(string name);
    Promise PlayCutscene(CutsceneInfo info);

    /// <summary>The class that carries out a command.</summary>
    /// <exception cref="ArgumentException">Nobody can carry it out.</exception>
    Type GetCommandExecutorType(string commandName);
}
