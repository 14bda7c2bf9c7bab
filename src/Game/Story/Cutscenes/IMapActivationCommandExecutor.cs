namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>
/// Marks the commands that open a map as soon as their scene is queued. <see cref="Expeditions.CutsceneMaps"/> knows them by their names.
/// </summary>
public interface IMapActivationCommandExecutor;
