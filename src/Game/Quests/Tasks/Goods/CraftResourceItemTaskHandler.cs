/*
 * Decides when a task to make certain goods deserves the player's attention; hint, icon and
 * description come from GoodsTaskHandler.
 */
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>Make something: in a workshop or on a bed.</summary>
public sealed class CraftResourceItemTaskHandler : GoodsTaskHandler
{
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;

    public override TaskType TaskType => TaskType.CraftResourceItem;
    /// <summary>
    /// GoodsTaskHandler passes this on with the hint, so that it leads to making the goods.
    /// </summary>
    protected override TaskType? HintedDeed => TaskType.CraftResourceItem;

    /// <summary>
    /// Finished goods in either kind of building suffice. Otherwise, with a target of 5, progress 2
    /// and 2 in workshops, 4 is below 5, so a ready recipe counts too; with 3 in workshops it
    /// doesn't.
    /// </summary>
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => _productionManager.IsProductCompletedInAnyBuilding(GoodsOf(task))
        || _farmManager.IsProductCompletedInAnyBuilding(GoodsOf(task)) || IsMoreToBegin(task);

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.produce";

    /// <summary>The player has what it takes, and workshops don't make enough yet.</summary>
    private bool IsMoreToBegin(QuestTaskModel task) =>
        task.Progress + _productionManager.CountInWorkshops(GoodsOf(task)) < task.TaskInfo.Target
            && _productionManager.IsRecipeReady(GoodsOf(task));
}
