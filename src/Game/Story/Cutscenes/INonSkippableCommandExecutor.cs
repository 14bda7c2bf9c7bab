namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Marks the commands that the player sees in any case.</summary>
public interface INonSkippableCommandExecutor;
