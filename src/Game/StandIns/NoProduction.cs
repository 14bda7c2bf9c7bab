/*
 * Reports no finished product and no ready recipe for any resource item type.
 */
using BrindleCove.Game.Buildings.Production;

namespace BrindleCove.Game.StandIns;

/// <summary>Nothing is made anywhere.</summary>
public sealed class NoProduction : StandIn<IProductionManager>, IProductionManager
{
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) => false;
    public bool IsRecipeReady(int resourceItemType) => false;
}
