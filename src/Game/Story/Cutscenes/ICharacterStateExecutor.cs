namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Marks the commands after which somebody stands elsewhere, or is gone.</summary>
public interface ICharacterStateExecutor;
