namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Marks the commands after which the camera stands elsewhere.</summary>
public interface ICameraStateExecutor;
