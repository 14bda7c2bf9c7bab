using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>Begin to make something. A task names the workshop, too.</summary>
public sealed class StartProductionTaskHandler : GoodsTaskHandler, IItemRestorationRequiredTaskHandler
{
    public override TaskType TaskType => TaskType.StartProduction;
    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.startproduce";
}
