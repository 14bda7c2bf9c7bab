/*
 * Searches the task's map for an item of a kind, lets the game respawn one if there is none, and
 * reveals the place of the closest; if there is still nothing, it throws.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Finds something in the fog.</summary>
public sealed class AutoPlayRevealMapItemTaskHandler : AutoPlayTaskHandler
{
    [Inject] private readonly HintRespawnHandler _respawnHandler = null!;
    [Inject] private readonly AutoPlayFailureHandler _failureHandler = null!;

    public override TaskType TaskType => TaskType.RevealMapItem;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        var (type, subType, map) = (info.ItemType(), info.SubType(), task.QuestInfo.MapIndex);
        Hints.ShowMapItem(map, type, subType);
        yield return Wait.Seconds(1.5f);
        var found = Searcher.FindAllMapItemsInMap(map, type, subType);
        // Respawning is tried only after an empty search. The first result doesn't know of a new
        // item, so a successful respawn needs a second search; a refused one leaves the result
        // empty, which ends in the exception below.
        if (!found.Found && _respawnHandler.RespawnMapItem(map, type, subType, ignoreForbiddenItems: false))
            found = Searcher.FindAllMapItemsInMap(map, type, subType);
        var target = _autoPlayUtils.GetClosestDefinitionFromSearchResult(found);
        if (target == null) _failureHandler.ThrowException(AutoPlayFailureReasons.MapItemIsNull);
        yield return Reveal(ActiveMap, target.Rect.Position);
    }
}
