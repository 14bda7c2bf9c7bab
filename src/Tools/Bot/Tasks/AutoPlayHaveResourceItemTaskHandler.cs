using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Gets goods until enough of them are in the storage.</summary>
public class AutoPlayHaveResourceItemTaskHandler : AutoPlayTaskHandler
{
    public override TaskType TaskType => TaskType.HaveResourceItem;

    protected virtual bool IsDone(QuestTaskModel task) => task.Progress >= task.TaskInfo.Target;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        if (IsDone(task)) yield break;
        Hints.ShowResourceItem(info.Goods(), task.QuestInfo.MapIndex);
        yield return Wait.Seconds(1);
        yield return Collect(Goods(info.Goods(), info.Target));
    }
}
