using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>
/// Some quests only gather what the next one puts into the ship or a ruin. What the player has put there before the story asked is no
/// longer wanted: they may find no other for a long time.
/// </summary>
public sealed class GoodsAhead
{
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    public IReadOnlyList<IService> Needs => [_sailManager, _restorationManager];

    /// <param name="task">It wants goods in the storage.</param>
    public int Count(QuestTaskModel task)
    {
        if (task.QuestInfo is not StoryQuestInfo quest) return 0;
        var wanted = new ExchangeData(ExchangeType.ResourceItem, task.TaskInfo.Goods(), task.TaskInfo.Target);
        return quest.DependentQuestIds.Select(id => _stories.FindBeside(quest, id)).OfType<StoryQuestInfo>().SelectMany(next => next.Tasks)
            .Select(next => next.IsOf(TaskType.UpgradeSail) ? CountInShip(next.Target, wanted)
                : next.IsOf(TaskType.RestoreMapItem) ? CountInRuin(quest, next, int.MaxValue, wanted)
                : next.IsOf(TaskType.PartialRestoreMapItem) ? CountInRuin(quest, next, next.Target, wanted)
                : 0)
            .DefaultIfEmpty().Max();
    }

    private int CountInShip(int stage, ExchangeData wanted)
    {
        var ship = _sailManager.GetDefaultSailModel();
        var price = _sailManager.GetDefaultSaiInfo().ActiveUpgradeRequirements.ElementAtOrDefault(stage - 1)?.Ingredients;
        return ship.Stage >= stage ? CountPaid(price, wanted) : ship.Stage == stage - 1 ? CountGiven(ship.PartialProgressModel, wanted) : 0;
    }

    private int CountInRuin(StoryQuestInfo quest, TaskInfo next, int lastStage, ExchangeData wanted)
    {
        var stages = _restorationManager.GetRestorableBuildingInfo(next.SubType())?.RestorationRequirements ?? [];
        return next.TargetsOn(_mapPlacementDataManager.GetMapDataModel(next.MapIndex()))
            .Select(_restorationManager.GetMapItemRestorationModel).OfType<MapItemRestorationModel>()
            .Select(ruin =>
            {
                var built = ruin.IsRestored ? stages.Count : ruin.Stage;
                var ahead = stages.Take(Math.Min(built, lastStage)).Skip(built > 0 ? CountStagesBefore(quest, next) : 0);
                return CountPaid(ahead.SelectMany(stage => stage.Ingredients), wanted)
                    + (built < lastStage ? CountGiven(ruin.PartialProgressModel, wanted) : 0);
            })
            .DefaultIfEmpty().Max();
    }

    /// <summary>Those that the story has asked for by now. What they took was for them.</summary>
    private int CountStagesBefore(StoryQuestInfo quest, TaskInfo next) =>
        QuestsBehind.Find([quest], id => _stories.FindBeside(quest, id)!, isOfOpening: _ => false).SelectMany(before => before.Tasks)
            .Where(task => task.IsOf(TaskType.PartialRestoreMapItem)
                && (task.MapIndex(), task.SubType()) == (next.MapIndex(), next.SubType()))
            .Select(task => task.Target).DefaultIfEmpty().Max();

    /// <summary>It is built, so all is there that it took.</summary>
    private static int CountPaid(IEnumerable<ExchangeData>? price, ExchangeData wanted) =>
        price?.Where(wanted.GetTuple().IsSameType).Sum(part => part.Value) ?? 0;

    private static int CountGiven(PartialProgressModel? given, ExchangeData wanted) => given?.GetPartialExchangeData(wanted)?.Value ?? 0;
}
