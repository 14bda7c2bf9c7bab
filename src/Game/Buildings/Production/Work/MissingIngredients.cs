/*
 * Works out which missing ingredients can be had for gems, what they cost together, and exchanges
 * them. Each method asks ProductionRecipes afresh for what is lacking and applies the same test,
 * IsForSale. Buy takes the price from its caller and doesn't work it out again.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>Gems for what a recipe still lacks.</summary>
internal sealed class MissingIngredients
{
    [Inject] private readonly ProductionRecipes _recipes = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    /// <summary>
    /// Also true when nothing is missing.
    /// </summary>
    public bool AreAllForSale(MapItemDefinition building, ProductionRecipe recipe) =>
        _recipes.GetMissingIngredients(building, recipe).TrueForAll(IsForSale);

    /// <summary>
    /// Goods that aren't for sale are left out of the sum, so the price may cover just a part of
    /// what is lacking.
    /// </summary>
    public int PriceOf(MapItemDefinition building, ProductionRecipe recipe) => _recipes.GetMissingIngredients(building, recipe)
        .Where(IsForSale).Sum(_resourceItemManager.GetGemPrice);

    /// <summary>Price and goods change hands together, or not at all.</summary>
    public bool Buy(MapItemDefinition building, ProductionRecipe recipe, int price)
    {
        var info = _buildingInfoManager.GetProductionBuildingInfo(building.ItemSubType);
        var goods = _recipes.GetMissingIngredients(building, recipe).FindAll(IsForSale);
        // With nothing to sell the deal ends here, before the price is taken.
        if (goods.Count == 0) return false;
        List<ExchangeData> deal = [new(ExchangeType.Score, ScoreType.Gem, -price), .. goods];
        if (!_exchangeManagerWrapper.ProcessAtomic(deal, LogConstants.PRODUCTION_BUY_MISSING_INGREDIENTS, info.Id)) return false;
        foreach (var item in goods)
            LogManager.LogAction(LogConstants.PRODUCTION_BUY_MISSING_INGREDIENTS, item.SubType, info.ExtraOf(building));
        return true;
    }

    private bool IsForSale(ExchangeData missing) => _resourceItemManager.IsResourceItemBuyableWithGem(missing.SubType);
}
