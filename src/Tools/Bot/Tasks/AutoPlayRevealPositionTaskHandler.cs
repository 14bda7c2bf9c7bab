/*
 * Shows the game's hint, waits two seconds and reveals the task's cell; progress isn't looked at
 * first, so a cell that is already open goes through the same steps.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Drives the fog from a place.</summary>
public sealed class AutoPlayRevealPositionTaskHandler : AutoPlayTaskHandler
{
    public override TaskType TaskType => TaskType.RevealPosition;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        GameHandlerOf(task).ShowHint(task);
        yield return Wait.Seconds(2);
        yield return Reveal(info.MapIndex(), info.Cell());
    }
}
