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
    protected override TaskType? HintedDeed => TaskType.CraftResourceItem;

    public override bool IsTaskReadyToComplete(QuestTaskModel task) =>
        _productionManager.IsRecipeReady(GoodsOf(task)) || _farmManager.IsProductCompletedInAnyBuilding(GoodsOf(task));

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.produce";
}
