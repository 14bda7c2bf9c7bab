namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>For a command that can't be carried out. The scene goes on without it, and the log says why.</summary>
public sealed class CutsceneExecuteException(string message) : Exception(message);
