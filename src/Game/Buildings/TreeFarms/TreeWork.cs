/*
 * Moves the goods that a tree costs and yields: planting and watering take from the player through
 * Pay, fruit goes out through Harvests, and wood through the exchange manager. No bed is changed
 * here, so a caller has to look at the returned bool before it moves the bed to its next state.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>What trees cost, drink and give.</summary>
internal sealed class TreeWork
{
    private static readonly ExchangeSource Harvest = new(ExchangeSourceTypes.TREEFARM, ExchangeSourceSubTypes.COLLECT_PRODUCT);

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly Harvests _harvests = null!;
    [Inject] private readonly GoodsFlights _flights = null!;
    [Inject] private readonly TouchSounds _touchSounds = null!;

    public bool Plant(RanchItemInfo tree, Vector3 place) =>
        Pay(tree.Requirement.Negative(), LogConstants.TREEFARM_BUY_NEW_TREE, tree, place, TouchSounds.Planting);

    /// <summary>
    /// One piece of the ingredient is taken, however much fruit the tree gives.
    /// </summary>
    public bool Water(RanchItemInfo tree, Vector3 place) =>
        Pay(new(ExchangeType.ResourceItem, tree.Ingredient, -1), LogConstants.TREEFARM_STARTED, tree, place, TouchSounds.Watering);

    /// <summary>Fruit and experience in one exchange. False, and the player knows why, if there is no room.</summary>
    public bool GiveFruit(RanchItemInfo tree, int experience, Vector3 place)
    {
        var fruit = new ExchangeData(ExchangeType.ResourceItem, tree.Product, tree.ProductAmount);
        return _harvests.TryGive(fruit, experience, Harvest, LogConstants.TREEFARM_PRODUCT_CLAIMED, place);
    }

    /// <summary>
    /// Returns nothing to check, unlike GiveFruit, because the exchange is forced. It works on a
    /// clone of the rewards and not on the list that belongs to the tree's info.
    /// </summary>
    public void GiveWood(RanchItemInfo tree, Vector3 place)
    {
        LogManager.LogAction(LogConstants.TREEFARM_DEPLETED_CLAIMED, 0);
        var wood = tree.ExpirationRewards.CloneExchangeList();
        _exchangeManagerWrapper.HandleConditionalExchange(wood, LogConstants.TREEFARM_DEPLETED_CLAIMED, tree.Product, forceProcess: true);
        _flights.Gain(wood, place);
    }

    /// <summary>What the player gets back for a tree whose bed is closed.</summary>
    public static IEnumerable<ExchangeData> WorthOf(TreeFarmModel bed, RanchItemInfo tree)
    {
        // A waiting tree returns its price alone; a producing or ripe one returns a harvest and
        // its price, since its water is already spent; a depleted one returns nothing. The bed
        // must hold a tree, as an empty one isn't told apart here.
        if (bed.State == TreeFarmState.Depleted) yield break;
        if (bed.State != TreeFarmState.Waiting) yield return new(ExchangeType.ResourceItem, tree.Product, tree.ProductAmount);
        yield return tree.Requirement.Clone();
    }

    /// <summary>
    /// Expects a negative price. If the exchange refuses it, nothing is logged, shown or played.
    /// </summary>
    private bool Pay(ExchangeData price, int reason, RanchItemInfo tree, Vector3 place, string sound)
    {
        if (!_exchangeManagerWrapper.ProcessAtomic(price, reason, tree.Product)) return false;
        LogManager.LogAction(reason, tree.Product);
        _flights.Spend<FloatingExchangeTween>(price, place);
        _touchSounds.Play(sound);
        return true;
    }
}
