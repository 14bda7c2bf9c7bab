/*
 * Stops early if the task's progress has reached its target; otherwise shows where the goods are
 * and asks Collect for them.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Gets goods until enough of them are in the storage.</summary>
public sealed class AutoPlayHaveResourceItemTaskHandler : AutoPlayTaskHandler
{
    public override TaskType TaskType => TaskType.HaveResourceItem;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        if (task.Progress >= info.Target) yield break;
        Hints.ShowResourceItem(info.Goods(), task.QuestInfo.MapIndex);
        yield return Wait.Seconds(1);
        // What is stored counts here, so More isn't used: with 4 of 10 in the storage this still
        // asks for 10.
        yield return Collect(new ExchangeData(ExchangeType.ResourceItem, info.Goods(), info.Target));
    }
}
