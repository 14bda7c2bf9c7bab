/*
 * Measures a task by the stage of the storage, and its hint shows the storage upgrade.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Enlarge the storage.</summary>
public sealed class InventoryUpgradeTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IInventoryStageManager _inventoryStageManager = null!;

    public override TaskType TaskType => TaskType.InventoryUpgrade;

    /// <summary>
    /// With no stage left the target counts as reached, even if it lies beyond the last stage.
    /// Before that, stage 7 for a target of 5 gives 5.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task) => _inventoryStageManager.IsMaxStageReached()
        ? task.TaskInfo.Target
        : Math.Min(_inventoryStageManager.CurrentStage, task.TaskInfo.Target);

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowInventoryUpgrade();
    protected override string GetTitleKey(QuestTaskModel task) => "task.inventory.upgrade";
}
