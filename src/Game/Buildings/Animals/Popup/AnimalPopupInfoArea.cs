/*
 * Tells the player where missing feed can be had, by choosing a text for its source and passing it
 * with the ingredient to the slip for missing goods.
 */
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>The feed has run out: who makes it, or some of it for gems.</summary>
public sealed class AnimalPopupInfoArea : Component
{
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly GoodsInReach _goodsInReach = null!;

    public MissingGoodsArea Feed { get; set; } = null!; // set by the template

    public void Init(AnimalBuildingInfo info, AnimalRecipe recipe) => Feed.Init(
        recipe.Ingredient, SourceOf(recipe.Ingredient), LogConstants.ANIMAL_BUY_MISSING_INGREDIENTS, info.Id,
        BankPopupShowSource.AnimalGem);

    /// <summary>
    /// The first match wins, from the quickest source to the slowest: finished feed comes before
    /// feed still in the making, even if there are both.
    /// </summary>
    private string SourceOf(int feed)
    {
        if (_productionManager.IsProductCompletedInAnyBuilding(feed)) return "animals.feed.ready";
        if (_productionManager.FindSecondsToNext(feed) != null) return "animals.feed.making";
        return _goodsInReach.Contains(feed) ? "animals.feed.source" : "animals.feed.later";
    }
}
