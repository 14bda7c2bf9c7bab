/*
 * Ends at once if enough of the decoration is owned; otherwise shows the game's hint and passes
 * the wanted amount to Collect.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Finds a decoration.</summary>
public sealed class AutoPlayHaveDecorationItemTaskHandler : AutoPlayTaskHandler
{
    public override TaskType TaskType => TaskType.HaveDecorationItem;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        var decoration = info.TaskParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE);
        // The whole target, not the missing part, as both the check and Collect take a total to be
        // owned.
        var needed = new ExchangeData(ExchangeType.DecorationItem, decoration, info.Target);
        if (_autoPlayUtils.IsNeededResourceSatisfied(needed)) yield break;
        GameHandlerOf(task).ShowHint(task);
        yield return Wait.Seconds(1);
        yield return Collect(needed);
    }
}
