using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Beds and what grows on them.</summary>
public interface IFarmManager : IService
{
    bool IsFarm(MapItemDefinition mapItemDefinition);

    /// <summary>None where beds aren't known yet. Only an empty bed can be moved.</summary>
    FarmModel? GetFarmModel(MapItemDefinition mapItemDefinition);

    /// <summary>It waits there to be harvested.</summary>
    bool IsProductCompletedInAnyBuilding(int resourceItemType);
}
