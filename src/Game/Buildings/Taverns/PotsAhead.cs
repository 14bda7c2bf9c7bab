using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>How much work the guests' dishes still are, with what the player holds.</summary>
public sealed class PotsAhead
{
    /// <summary>For one piece of what nobody makes, but gathers.</summary>
    private const int SecondsToGather = 20;

    /// <summary>Of two dishes that take equally long, the one that lacks less is nearer.</summary>
    private const int SecondsToFetch = 1;

    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GoodsInReach _goodsInReach = null!;

    /// <summary>0: it can be cooked now.</summary>
    public int SecondsTo(TavernSlotModel order) => SecondsTo(order, []);

    /// <summary>The dish that could be cooked first. None: the kitchen rests, or nobody has been there.</summary>
    public TavernSlotModel? FindNearest() => Orders.MinBy(SecondsTo);

    /// <summary>
    /// The next dishes would take longer if the player gave this away. Where another would do as well, they don't. What workshops need for
    /// the ingredients doesn't count.
    /// </summary>
    /// <param name="dishes">How many are wanted.</param>
    /// <param name="given">What the player may give away.</param>
    public bool AreDelayedBy(int dishes, IReadOnlyList<ExchangeData> given) => SecondsToNext(dishes, given) > SecondsToNext(dishes, []);

    private List<TavernSlotModel> Orders =>
        _tavernManager.GetDefaultMapItemDefinition() is { Id: { } id } kitchen
        && _tavernManager.GetTavernModel(kitchen.MapIndex, id) is { State: TavernState.Opened } tavern
            ? tavern.Slots
            : [];

    /// <summary>The nearest first; what goes into its pot is gone for the next.</summary>
    private int SecondsToNext(int dishes, IReadOnlyList<ExchangeData> given)
    {
        var (left, used, seconds) = (Orders.ToList(), given.ToList(), 0);
        for (; dishes > 0 && left.MinBy(order => SecondsTo(order, used)) is { } next; dishes--)
        {
            seconds += SecondsTo(next, used);
            used.AddRange(next.Recipe.Select(part => new ExchangeData(
                part.Type, part.SubType, Math.Clamp(HeldWithout(part, used), 0, part.Value))));
            left.Remove(next);
        }

        return seconds;
    }

    private int SecondsTo(TavernSlotModel order, IReadOnlyList<ExchangeData> used) => order.Recipe.Sum(part =>
        part.Value - HeldWithout(part, used) is > 0 and var missing ? SecondsToMake(part.SubType, missing) : 0);

    private int HeldWithout(ExchangeData part, IReadOnlyList<ExchangeData> used) => _inventoryManager.GetValue(part.Type, part.SubType)
        - used.Where(goods => (goods.Type, goods.SubType) == (part.Type, part.SubType)).Sum(goods => goods.Value);

    private int SecondsToMake(int goods, int amount)
    {
        var recipe = _buildingInfoManager.GetRecipe(goods);
        if (FindPeriod(goods, recipe) is not var (seconds, harvest)) return amount * SecondsToGather;
        var makers = recipe is ProductionRecipe ? 1 // a workshop makes one after the other
            : _goodsInReach.CountAnimalsFor(goods) ?? _buildingInfoManager.GetTileLimitOfResourceItem(goods);
        var atOnce = Math.Max(1, makers) * Math.Max(1, harvest);
        return ((amount + atOnce - 1) / atOnce * seconds) + (amount * SecondsToFetch);
    }

    /// <summary>How long a field, a workshop, an animal or a tree takes, and how much comes of it. None: nobody makes it.</summary>
    private (int Seconds, int Harvest)? FindPeriod(int goods, RecipeBase? recipe)
    {
        if (recipe != null) return (recipe.TimeInSeconds, recipe.ProductAmount);
        return _buildingInfoManager.FindTreeOf(_ranchItemManager, goods) is var (_, tree) ? (tree.TimeInSeconds, tree.ProductAmount) : null;
    }
}
