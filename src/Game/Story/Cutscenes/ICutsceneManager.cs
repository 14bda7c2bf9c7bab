namespace BrindleCove.Game.Story.Cutscenes;

public interface ICutsceneManager : IService
{
    /// <exception cref="KeyNotFoundException">There is no such scene.</exception>
    CutsceneInfo GetCutsceneInfo(string name);

    /// <summary>The class that carries out a command.</summary>
    Type GetCommandExecutorType(string commandName);
}
