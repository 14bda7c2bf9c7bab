using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Clears as many things of a kind as are still missing.</summary>
public sealed class AutoPlayClearMapItemTaskHandler : AutoPlayTaskHandler
{
    private const int MostTurns = 10;

    [Inject] private readonly AutoPlayFailureHandler _failureHandler = null!;

    public override TaskType TaskType => TaskType.ClearMapItem;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        var (type, subType, map) = (info.ItemType(), info.SubType(), ActiveMap);
        // The way to one may lead through others.
        for (var missing = info.Target - TrueProgressOf(task); missing > 0 && TrueProgressOf(task) < info.Target; missing--)
        {
            Hints.ShowMapItem(map, type, subType);
            yield return Wait.Seconds(1);
            var item = _autoPlayUtils.GetClosestDefinitionFromSearchResult(FindHere(type, subType));
            if (item == null) _failureHandler.ThrowException($"No {type} {subType} is left!");
            yield return Reveal(map, item.Rect.Position);
            if (!AutoPlayUtils.CanBeCleared(item)) _failureHandler.ThrowException("Not Clearable Map Item");

            // The way there may have led right through it. Some things take several turns.
            for (var turns = 0; turns < MostTurns
                && _autoPlayUtils.GetMapItemById(item.Id) is { Object.ActiveInHierarchy: true } standing; turns++)
                yield return Give<AutoPlayRemoveMapItemJob>(new AutoPlayRemoveMapItemJobParameters(standing, this));
        }
    }
}
