namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Marks the commands that wait for the player, however long they take. All others must end by themselves.</summary>
public interface IPatientCommandExecutor;
