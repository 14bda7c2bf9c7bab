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
        var (subType, map) = (SubTypeOf(info), task.QuestInfo.MapIndex);
        Hints.ShowMapItem(map, MapItemType.ProductionBuilding, subType);
        yield return Wait.Seconds(1);
        var workshop = Utils.GetGuidableDefinitions(Searcher.FindMapItem(MapItemType.ProductionBuilding, subType))
            .Find(item => item.ItemType.IsProductionBuilding());
        if (workshop == null) _failureHandler.ThrowException(AutoPlayFailureReasons.MapItemIsNull);
        yield return Reveal(map, workshop.Rect.Position);
        yield return Wait.Seconds(1);
        yield return Give<AutoPlayProduceResourceItemJob>(
            new AutoPlayProduceResourceItemJobParameters(Utils.GetMapItemById(workshop.Id)!, Goods(GoodsOf(info), info.Target), this));
    }
}
