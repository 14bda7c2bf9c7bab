using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Make the lighthouse shine further.</summary>
public sealed class EnergyCapacityUpgradeTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;

    public override TaskType TaskType => TaskType.EnergyCapacityUpgrade;

    public override int GetTrueProgress(QuestTaskModel task) =>
        _energyCapacityManager.IsMaxStageReached() ? task.TaskInfo.Target : _energyCapacityManager.Stage;

    public override bool IsTaskReadyToComplete(QuestTaskModel task) =>
        _energyCapacityManager.CanUpgradeEnergyCapacity() && _energyCapacityManager.IsUpgradeRequirementsMet();

    public override void ShowHint(QuestTaskModel task) =>
        TaskHintHelper.ShowMapItem(MapItemType.RestorableBuilding, BuildingTypeConstants.LIGHTHOUSE);

    protected override string GetTitleKey(QuestTaskModel task) => "task.energycapacity.upgrade";
}
