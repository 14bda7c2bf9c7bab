using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Upgrade;

/// <summary>The stages of all buildings that can grow.</summary>
public interface IBuildingUpgradeManager : IService
{
    /// <summary>0 for what can't grow.</summary>
    int GetUpgradeStage(MapItemDefinition mapItemDefinition);
    bool IsMaxStageReached(MapItemDefinition mapItemDefinition);
    bool CanUpgradeBuilding(MapItemDefinition mapItemDefinition);

    /// <summary>The player has what the next step asks for.</summary>
    bool IsReadyToCompleteUpgradeRequirement(MapItemDefinition mapItemDefinition);
}
