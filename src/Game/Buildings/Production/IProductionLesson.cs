namespace BrindleCove.Game.Buildings.Production;

/// <summary>A lesson in which finishing at once costs nothing, so that the player can try it.</summary>
public interface IProductionLesson;
