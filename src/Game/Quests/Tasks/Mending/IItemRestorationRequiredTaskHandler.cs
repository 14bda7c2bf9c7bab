namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Handles tasks for which a building must be mended.</summary>
public interface IItemRestorationRequiredTaskHandler : ITaskHandler;
