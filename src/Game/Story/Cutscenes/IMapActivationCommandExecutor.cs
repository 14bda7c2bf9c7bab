namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>
/// Marks the commands that open a map as soon as their scene is queued. That is done by name, so a new one must be named there, too.
/// </summary>
public interface IMapActivationCommandExecutor;
