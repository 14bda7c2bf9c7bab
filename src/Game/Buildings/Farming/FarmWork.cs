/*
 * Pays for sowing, hands out harvests and reports both, while the caller keeps the state of the
 * bed. To sow, the caller needs a true from PaySeeds before it changes the bed, and calls
 * ReportSowing and ShowSowing afterwards. To harvest, it calls GiveHarvest, and ReportHarvest only
 * after a true. No call leaves anything behind here, so one instance serves all beds.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>What sowing costs and harvesting gives, and who hears of it.</summary>
internal sealed class FarmWork
{
    private static readonly ExchangeSource Harvest = new(ExchangeSourceTypes.FARM, ExchangeSourceSubTypes.COLLECT_PRODUCT);

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly Harvests _harvests = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly GoodsFlights _flights = null!;
    [Inject] private readonly TouchSounds _touchSounds = null!;

    /// <summary>Takes the coins for it. False if there are too few.</summary>
    public bool PaySeeds(FarmRecipe recipe) =>
        recipe.SeedPrice == 0 || _exchangeManagerWrapper.ProcessAtomic(CoinsFor(recipe), LogConstants.FARM_STARTED, recipe.Product);

    public void ReportSowing(FarmRecipe recipe)
    {
        LogManager.LogAction(LogConstants.FARM_STARTED, recipe.Product);
        // Counts one for the bed, however much the recipe yields; ReportHarvest counts the pieces.
        Report(TaskType.Plant, recipe.Product, 1);
    }

    public void ShowSowing(FarmRecipe recipe, Vector3 place)
    {
        // Free seeds have no coins that could fly, so the product is shown instead.
        if (recipe.SeedPrice > 0) _flights.Spend<FloatingExchangeTween>(CoinsFor(recipe), place);
        else _flights.Spend<UseTween>(ProductOf(recipe), place);
        _touchSounds.Play(TouchSounds.Planting);
    }

    /// <summary>Crop, experience and what else lay between the leaves. False, and the player knows why, if there is no room.</summary>
    public bool GiveHarvest(FarmRecipe recipe, int experience, Vector3 place) =>
        _harvests.TryGive(ProductOf(recipe), experience, Harvest, LogConstants.FARM_COMPLETED, place, recipe.RewardPackId);

    public void ReportHarvest(FarmRecipe recipe) => Report(TaskType.CraftResourceItem, recipe.Product, recipe.ProductAmount);

    public static ExchangeData ProductOf(FarmRecipe recipe) => new(ExchangeType.ResourceItem, recipe.Product, recipe.ProductAmount);

    /// <summary>
    /// The price becomes a negative amount: a SeedPrice of 5 gives -5 coins. PaySeeds and
    /// ShowSowing share it, so what is shown is what was taken.
    /// </summary>
    private static ExchangeData CoinsFor(FarmRecipe recipe) => new(ExchangeType.Score, ScoreType.Coin, -recipe.SeedPrice);

    private void Report(TaskType task, int resourceItem, int amount)
    {
        var parameters = KeyValueParameters.Of((TaskParameterConstants.RESOURCE_ITEM_TYPE, resourceItem));
        _taskNotifyService.NotifyProgress(task, parameters, amount, QuestNotifyStrategy.Adding);
    }
}
