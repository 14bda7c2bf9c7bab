/*
 * Supplies the planting task's type, the deed it hints at and its title key; all else is inherited
 * from GoodsTaskHandler.
 */
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>Sow something.</summary>
public sealed class PlantTaskHandler : GoodsTaskHandler
{
    public override TaskType TaskType => TaskType.Plant;
    protected override TaskType? HintedDeed => TaskType.Plant;
    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.plant";
}
