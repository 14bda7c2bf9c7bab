/*
 * Reveals a cell, then looks at it up to ten times, half a second apart, and gives one removal job
 * for the first clearable thing it finds there.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Jobs;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Clears what stands on a cell.</summary>
public sealed class AutoPlayClearPositionTaskHandler : AutoPlayTaskHandler
{
    private const int MostLooks = 10;

    public override TaskType TaskType => TaskType.ClearPosition;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        var cell = info.Cell();
        yield return Reveal(task.QuestInfo.MapIndex, cell);
        for (var looks = 0; looks < MostLooks; looks++)
        {
            yield return Wait.Seconds(0.5f);
            // Nothing there, or nothing clearable, only means another look. After the tenth, about
            // five seconds in, Play ends without an exception, and ProcessCo reports the task as
            // ended.
            if (_autoPlayUtils.GetMapItemByPosition(cell) is not { } item || !AutoPlayUtils.CanBeCleared(item.Definition)) continue;
            yield return Give<AutoPlayRemoveMapItemJob>(new AutoPlayRemoveMapItemJobParameters(item, this));
            yield break;
        }
    }
}
