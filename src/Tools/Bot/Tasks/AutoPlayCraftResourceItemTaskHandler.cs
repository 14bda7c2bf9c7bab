using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Makes goods, unless there are enough of them.</summary>
public sealed class AutoPlayCraftResourceItemTaskHandler : AutoPlayHaveResourceItemTaskHandler
{
    public override TaskType TaskType => TaskType.CraftResourceItem;

    protected override bool IsDone(QuestTaskModel task) =>
        Utils.IsNeededResourceSatisfied(Goods(task.TaskInfo.Goods(), task.TaskInfo.Target));
}
