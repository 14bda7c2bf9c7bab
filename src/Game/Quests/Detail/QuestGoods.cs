using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Quests.Tasks.Goods;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>What open quests still need of the storage, so that nobody gives it away unaware.</summary>
public sealed class QuestGoods
{
    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly QuestRequirementFinder _requirementFinder = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly PotsAhead _potsAhead = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly GoodsAhead _goodsAhead = null!;

    /// <summary>The quest that would have too little left. None: each by itself still has enough.</summary>
    /// <param name="given">What the player may give away.</param>
    public IQuestModel? FindThatMisses(IReadOnlyList<ExchangeData> given) => _stories.Open.FirstOrDefault(quest =>
        given.Any(goods => goods.Type == ExchangeType.ResourceItem && IsMissed(quest, goods)) || IsPotMissed(quest, given));

    /// <summary>An open quest needs more of it, if only as an ingredient, or wants it sown.</summary>
    public bool IsLacking(int goods) => _stories.Open.Any(quest => IsLacking(quest, goods));

    private bool IsLacking(IQuestModel quest, int goods)
    {
        var wants = WantsOf(quest).ToList();
        return wants.Exists(want => want.Goods == goods && want.ToMake > 0) || CountNeeded(wants, goods) > Held(goods)
            || quest.GetTaskModels()
                .Any(task => task.TaskInfo.IsOf(TaskType.Plant) && task.TaskInfo.Goods() == goods && CountLeft(task) > 0)
            || (CountDishes(quest) > 0 && _potsAhead.FindNearest() is { } dish
                && _requiredAmountChecker.GetMissingRequirements(dish.Recipe)
                    .Exists(part => part.Type == ExchangeType.ResourceItem && part.SubType == goods));
    }

    private bool IsMissed(IQuestModel quest, ExchangeData goods)
    {
        var needed = CountNeeded([.. WantsOf(quest)], goods.SubType);
        return needed > 0 && Held(goods.SubType) - goods.Value < needed;
    }

    /// <summary>For itself, and for what workshops are still to make of it.</summary>
    private int CountNeeded(List<Want> wants, int goods) =>
        wants.Where(want => want.Goods == goods).Sum(want => want.Amount) + wants.Sum(want => CountFor(want, goods));

    private bool IsPotMissed(IQuestModel quest, IReadOnlyList<ExchangeData> given) =>
        CountDishes(quest) is > 0 and var dishes && _potsAhead.AreDelayedBy(dishes, given);

    private static int CountDishes(IQuestModel quest) =>
        quest.GetTaskModels().Where(task => task.TaskInfo.IsOf(TaskType.CompleteAnyTavernOrderXTimes)).Sum(CountLeft);

    private IEnumerable<Want> WantsOf(IQuestModel quest) => quest.GetTaskModels()
        .SelectMany(task => WantsOf(task).Concat(task.IsProgressComplete() ? [] : PartsOfBuilding(task)));

    private IEnumerable<Want> WantsOf(QuestTaskModel task)
    {
        var goods = task.TaskInfo.Goods();
        if (goods == 0) yield break;

        if (task.TaskInfo.IsOf(TaskType.HaveResourceItem) && task.TaskInfo.Target - _goodsAhead.Count(task) is > 0 and var left)
            yield return new(goods, left, left - Held(goods));

        // What the animals have eaten already is no longer needed.
        if (task.TaskInfo.IsOf(TaskType.FeedAnimal)) yield return new(goods, CountLeft(task), CountLeft(task) - Held(goods));

        // Only what is made or found from now on counts, whatever lies in the storage.
        if (task.TaskInfo.IsOf(TaskType.CraftResourceItem) || task.TaskInfo.IsOf(TaskType.CollectResourceItem))
            yield return new(goods, 0, CountLeft(task));
    }

    private IEnumerable<Want> PartsOfBuilding(QuestTaskModel task) =>
        _requirementFinder.Find(task, isCompleted: false) is { } building
            ? building.Ingredients.Where(part => part.Type == ExchangeType.ResourceItem)
                .Select(part => (part.SubType, Left: part.Value - building.GetGiven(part)))
                .Select(part => new Want(part.SubType, part.Left, part.Left - Held(part.SubType)))
            : [];

    /// <summary>What a workshop takes for all that is still to be begun.</summary>
    private int CountFor(Want want, int ingredient)
    {
        if (want.ToMake <= 0 || _buildingInfoManager.GetRecipe(want.Goods) is not ProductionRecipe recipe) return 0;
        var toBegin = Math.Max(0, want.ToMake - _productionManager.CountInWorkshops(want.Goods));
        return recipe.Ingredients.Where(part => part.Type == ExchangeType.ResourceItem && part.SubType == ingredient)
            .Sum(part => part.Value * (int)Math.Ceiling(toBegin / (double)Math.Max(1, recipe.ProductAmount)));
    }

    private int Held(int goods) => _inventoryManager.GetValue(ExchangeType.ResourceItem, goods);
    private static int CountLeft(QuestTaskModel task) => Math.Max(0, task.TaskInfo.Target - task.Progress);

    /// <param name="Goods">What a quest is about.</param>
    /// <param name="Amount">So many must stay in the storage.</param>
    /// <param name="ToMake">So many aren't there yet.</param>
    private readonly record struct Want(int Goods, int Amount, int ToMake);
}
