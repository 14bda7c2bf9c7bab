/*
 * Lists the unfinished ruins of a kind on the active map, then for each one shows the hint,
 * reveals its place and gives a restoration job, until the target is reached.
 */
using System.Collections;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Jobs;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Mends ruins of a kind.</summary>
public sealed class AutoPlayRestoreMapItemTaskHandler : AutoPlayTaskHandler
{
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    public override TaskType TaskType => TaskType.RestoreMapItem;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        var (type, subType, map) = (info.ItemType(), info.SubType(), info.MapIndex());
        // The list is drawn up once, before the first job; ruins that turn up later aren't in it.
        var ruins = _autoPlayUtils.GetGuidableDefinitions(FindHere(type, subType))
            .FindAll(ruin => !_restorationManager.IsRestorationFinished(ruin));
        foreach (var ruin in ruins)
        {
            // Only as many as needed are mended: with a target of 2 and five ruins, it stops once
            // the true progress is 2.
            if (TrueProgressOf(task) >= info.Target) yield break;
            Hints.ShowMapItem(map, type, subType);
            yield return Wait.Seconds(1);
            yield return Reveal(map, ruin.Rect.Position);
            yield return Wait.Seconds(1);
            // A ruin that has no item on the map after the reveal is passed over, not treated as a
            // failure.
            if (_autoPlayUtils.GetMapItemById(ruin.Id) is { } item)
                yield return Give<AutoPlayRestoreMapItemJob>(new AutoPlayRestoreMapItemJobParameters(item, this));
            yield return Wait.Seconds(1);
        }
    }
}
