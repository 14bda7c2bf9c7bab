using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>What the tasks of a quest use up, and what they leave.</summary>
internal static class RequiredItems
{
    public static List<ExchangeData> Of(BaseQuestInfo quest, BuildingInfoManager buildings) =>
        [.. quest.Tasks.SelectMany(task => Of(task, buildings))];

    /// <summary>The goods that somebody holds who has just done it.</summary>
    public static IEnumerable<ExchangeData> MadeFor(BaseQuestInfo quest) => quest.Tasks
        .Where(task => task.Type is nameof(TaskType.CraftResourceItem) or nameof(TaskType.CollectResourceItem)
            or nameof(TaskType.HaveResourceItem) or nameof(TaskType.Plant))
        .Select(task => new ExchangeData(ExchangeType.ResourceItem, task.Goods(), task.Target));

    private static IEnumerable<ExchangeData> Of(TaskInfo task, BuildingInfoManager buildings) => task.Type switch
    {
        nameof(TaskType.RestoreMapItem) => ForMending(task, buildings),
        nameof(TaskType.CraftResourceItem) => ForCrafting(task, buildings),
        _ => [],
    };

    private static IEnumerable<ExchangeData> ForMending(TaskInfo task, BuildingInfoManager buildings)
    {
        var building = buildings.GetRestorableBuildingInfo(task.SubType());
        return (building?.RestorationRequirements ?? []).SelectMany(stage => stage.Ingredients).Select(item => Times(item, task.Target));
    }

    private static IEnumerable<ExchangeData> ForCrafting(TaskInfo task, BuildingInfoManager buildings)
    {
        if (buildings.GetRecipe(task.Goods()) is not ProductionRecipe recipe) return [];
        var batches = (int)Math.Ceiling(task.Target / (double)recipe.ProductAmount);
        return recipe.Ingredients.Select(item => Times(new(ExchangeType.ResourceItem, item.SubType, item.Value), batches));
    }

    private static ExchangeData Times(ExchangeData item, int factor) => new(item.Type, item.SubType, item.Value * factor);
}
