namespace BrindleCove.Game.Buildings.Production;

/// <summary>Until its quest is done, finishing what it teaches to make costs nothing, so that the player can try it.</summary>
public interface IProductionLesson
{
    int Product { get; }
}
