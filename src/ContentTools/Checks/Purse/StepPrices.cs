using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>
/// What players pay for a task: for the step that makes something larger or better, for beds, or for a tree. A step that doesn't exist
/// costs nothing.
/// </summary>
internal sealed class StepPrices(GameContent content)
{
    public IEnumerable<ExchangeData> Of(TaskInfo task) => Enum.Parse<TaskType>(task.Type) switch
    {
        TaskType.UpgradeSail => content.Table<SailBuildingInfoCollection>().SailBuildings[0].ActiveUpgradeRequirements
            .ElementAtOrDefault(task.Target - 1)?.Ingredients ?? [],
        TaskType.Upgrade => content.Table<ProductionBuildingInfoCollection>().ProductionBuildings
            .Find(workshop => workshop.Type == task.SubType())!.UpgradeInfoList.ElementAtOrDefault(task.Target - 1)?.RequiredItems ?? [],
        TaskType.InventoryUpgrade => content.Table<InventoryStageInfoCollection>().InventoryStageInfosByStage
            .GetValueOrDefault(task.Target - 1)?.UpgradeRequirements ?? [],
        TaskType.EnergyCapacityUpgrade => content.Table<EnergyCapacityInfoCollection>().EnergyCapacityStageInfosByStage
            .GetValueOrDefault(task.Target)?.UpgradeRequirements ?? [],
        TaskType.BuyFarm =>
            [Coins(task.Target * content.Table<FarmBuildingInfoCollection>().FarmBuildingInfosByType[task.SubType()].Cost)],
        // Of whatever grows on trees they need a tree first.
        TaskType.CollectResourceItem when content.Table<RanchItemInfoCollection>().RanchItemInfos
            .Find(tree => tree.Product == task.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE)) is { } tree =>
            [tree.Requirement, new(ExchangeType.ResourceItem, tree.Ingredient, 1)],
        _ => [],
    };

    private static ExchangeData Coins(int amount) => new(ExchangeType.Score, ScoreType.Coin, amount);
}
