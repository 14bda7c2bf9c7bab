namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Marks the commands that open a map as soon as their scene is queued.</summary>
public interface IMapActivationCommandExecutor;
