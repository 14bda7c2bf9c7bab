/*
 * Denies that any map item is a farm or that any product is ready.
 */
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.StandIns;

/// <summary>Nothing grows, and no bed can be moved.</summary>
public sealed class NoFarms : StandIn<IFarmManager>, IFarmManager
{
    public bool IsFarm(MapItemDefinition mapItemDefinition) => false;
    /// <summary>
    /// Null matches IsFarm, which is false for every item; callers must be ready for it.
    /// </summary>
    public FarmModel? GetFarmModel(MapItemDefinition mapItemDefinition) => null;
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) => false;
}
