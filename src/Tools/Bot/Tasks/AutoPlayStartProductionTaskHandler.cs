/*
 * Finds the closest workshop of the wanted subtype, reveals its place and gives one production job
 * for the missing goods; a workshop that can't be found, before or after the reveal, throws.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Has a workshop make something.</summary>
public sealed class AutoPlayStartProductionTaskHandler : AutoPlayTaskHandler
{
    [Inject] private readonly AutoPlayFailureHandler _failureHandler = null!;

    public override TaskType TaskType => TaskType.StartProduction;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        var (subType, map) = (info.SubType(), task.QuestInfo.MapIndex);
        Hints.ShowMapItem(map, MapItemType.ProductionBuilding, subType);
        yield return Wait.Seconds(1);
        var workshop = _autoPlayUtils.GetClosestDefinitionFromSearchResult(FindHere(MapItemType.ProductionBuilding, subType));
        if (workshop == null) _failureHandler.ThrowException(AutoPlayFailureReasons.MapItemIsNull);
        yield return Reveal(map, workshop.Rect.Position);
        yield return Wait.Seconds(1);
        // The job needs the item itself, not its definition, so it is looked up by id once the
        // place has been revealed.
        var standing = _autoPlayUtils.GetMapItemById(workshop.Id);
        if (standing == null) _failureHandler.ThrowException(AutoPlayFailureReasons.MapItemIsNull);
        // The amount includes the storage: target 5, progress 2 and 4 stored ask for 7.
        yield return Give<AutoPlayProduceResourceItemJob>(
            new AutoPlayProduceResourceItemJobParameters(standing, More(info.Goods(), info.Target - task.Progress), this));
    }
}
