/*
 * Works out how much is still missing, shows where to get it and passes the amount to Collect; the
 * crafting task inherits this Play unchanged.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Gets more of some goods, whatever is in the storage.</summary>
public class AutoPlayCollectResourceItemTaskHandler : AutoPlayTaskHandler
{
    public override TaskType TaskType => TaskType.CollectResourceItem;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        if (task.Progress >= info.Target) yield break;
        // More adds what is stored: target 10, progress 4 and 7 in the storage ask for 13.
        var needed = More(info.Goods(), info.Target - task.Progress);
        Hints.ShowResourceItem(info.Goods(), task.QuestInfo.MapIndex);
        yield return Wait.Seconds(1);
        yield return Collect(needed);
    }
}
