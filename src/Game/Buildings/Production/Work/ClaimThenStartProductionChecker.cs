using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>Whether a recipe can begin if the goods before it are fetched: the storage must have room for them.</summary>
public sealed class ClaimThenStartProductionChecker
{
    private static readonly ExchangeSource Source =
        new(ExchangeSourceTypes.PRODUCTION, ExchangeSourceSubTypes.COLLECT_THEN_START_PRODUCTION);

    [Inject] private readonly ProductionRecipes _recipes = null!;
    [Inject] private readonly InventoryCapacityCheckerManager _capacityCheckerManager = null!;

    public StartProductionChecker.FailReason Check(
        MapItemDefinition building, ProductionRecipe recipe, ProductionSlotModel claimable, bool notifyFails)
    {
        // What the player lacks can't be taken, so it makes no room.
        List<ExchangeData> changes =
        [
            .. _recipes.GetIngredientsOfRecipe(building, recipe)
                .Select(ingredient => ingredient.Negative()),
            .. _recipes.GetMissingIngredients(building, recipe),
            new(ExchangeType.ResourceItem, claimable.ResourceItemType, claimable.ProductAmount),
        ];
        if (!_capacityCheckerManager.CanCommit(changes, Source, notifyFails)) return StartProductionChecker.FailReason.CannotCommit;
        return _recipes.IsRecipeReady(building, recipe)
            ? StartProductionChecker.FailReason.None
            : StartProductionChecker.FailReason.RecipeNotReady;
    }
}
