/*
 * Keeps every building at stage 0 with no upgrade possible or ready.
 */
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.StandIns;

/// <summary>Buildings stay as they are.</summary>
public sealed class NoBuildingUpgrades : StandIn, IBuildingUpgradeManager
{
    public int GetUpgradeStage(MapItemDefinition mapItemDefinition) => 0;
    /// <summary>
    /// False even though no upgrade is to be had, so it doesn't follow that one is possible;
    /// CanUpgradeBuilding answers that.
    /// </summary>
    public bool IsMaxStageReached(MapItemDefinition mapItemDefinition) => false;
    public bool CanUpgradeBuilding(MapItemDefinition mapItemDefinition) => false;
    public bool IsReadyToCompleteUpgradeRequirement(MapItemDefinition mapItemDefinition) => false;
}
