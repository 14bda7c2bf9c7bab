/*
 * Measures a task by the stage of the energy capacity and points the player to the lighthouse.
 * Progress comes from the capacity manager alone, while readiness also needs the lighthouse to be
 * fully restored.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Brighten the lighthouse.</summary>
public sealed class EnergyCapacityUpgradeTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    public override TaskType TaskType => TaskType.EnergyCapacityUpgrade;

    /// <summary>
    /// At the highest stage the target itself is returned, so a task that asks for stage 6 can be
    /// completed even if the stages end at 5.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task) =>
        _energyCapacityManager.IsMaxStageReached() ? task.TaskInfo.Target : _energyCapacityManager.Stage;

    public override bool IsTaskReadyToComplete(QuestTaskModel task) =>
        _energyCapacityManager.CanUpgradeEnergyCapacity() && _energyCapacityManager.IsUpgradeRequirementsMet() && IsLighthouseWhole;

    public override void ShowHint(QuestTaskModel task) =>
        TaskHintHelper.ShowMapItem(MapItemType.RestorableBuilding, BuildingTypeConstants.LIGHTHOUSE);

    protected override string GetTitleKey(QuestTaskModel task) => "task.energycapacity.upgrade";

    /// <summary>
    /// Looks on the base map, whichever map the quest belongs to.
    /// </summary>
    private bool IsLighthouseWhole => _restorationManager.IsAnyRestorationFinished(
        MapTypeHelper.BaseMapIndex, nameof(MapItemType.RestorableBuilding), BuildingTypeConstants.LIGHTHOUSE);
}
