namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Marks most commands after which the camera stands elsewhere.</summary>
public interface ICameraStateExecutor;
