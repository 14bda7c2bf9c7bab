/*
 * Answers sail questions with constants: a map's requirement is met, the stage stays 0 even after
 * HardSetStage, and no item is ready for an upgrade.
 */
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.StandIns;

/// <summary>The ship reaches every island.</summary>
public sealed class OpenSea : StandIn<ISailManager>, ISailManager
{
    public bool IsMapRequirementMet(string mapIndex) => true;
    public void HintDefaultSail() { }
    public int GetStage(MapItemDefinition mapItemDefinition) => 0;
    public bool IsReadyToUpgradeStage(MapItemDefinition mapItemDefinition) => false;
    public void HardSetStage(MapItemDefinition mapItemDefinition, int stage) { }
}
