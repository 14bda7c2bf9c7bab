namespace BrindleCove.Game.Quests.Tasks;

/// <summary>Handles tasks that nobody can do in a ruin.</summary>
public interface IItemRestorationRequiredTaskHandler : ITaskHandler;
