namespace BrindleCove.Game.Buildings.Production;

/// <summary>Buildings that make one thing out of others.</summary>
public interface IProductionManager : IService
{
    /// <summary>It waits there to be fetched.</summary>
    bool IsProductCompletedInAnyBuilding(int resourceItemType);

    /// <summary>The player has what some building needs for it.</summary>
    bool IsRecipeReady(int resourceItemType);
}
