/*
 * Works out a recipe's time, amounts, ingredients and limits for one building. GetRecipeMultiplier
 * is the root of it: ingredients, product and limit are all scaled by its result, so they stay in
 * proportion. Readiness and missing goods follow from the scaled ingredients, and the remaining
 * limit from the counts kept in the workshop's model. Nothing is stored here, so an answer
 * reflects the buffs and counts of the moment.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>What a recipe takes and gives in a certain workshop, with all that its improvements bring.</summary>
internal sealed class ProductionRecipes
{
    private const int LeastMultiplier = 2;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly ProductionTimers _timers = null!;
    [Inject] private readonly Workshops _workshops = null!;

    /// <summary>Without what makes this workshop faster.</summary>
    public int DefaultRecipeTime(ProductionRecipe recipe) => _timers.Clock.UsualSecondsFor(recipe.TimeInSeconds);

    public int GetRecipeTime(MapItemDefinition building, ProductionRecipe recipe) =>
        _timers.Clock.SecondsFor(building, recipe.TimeInSeconds);

    /// <summary>1, or at least 2.</summary>
    public int GetRecipeMultiplier(MapItemDefinition building, ProductionRecipe recipe)
    {
        // A plain recipe is never multiplied, whatever buffs the building has.
        if (!recipe.IsUpgradedRecipe) return 1;
        // Rounded up, so a buff of 1.2 gives 2 and one of 2.5 gives 3. A buff of 1 or less ends as
        // 1 on the next line.
        var multiplier = (int)MathF.Ceiling(_buffManager.GetBuff(building, recipe, BuffType.RecipeMultiplier));
        return multiplier < LeastMultiplier ? 1 : multiplier;
    }

    public int GetProductAmount(MapItemDefinition building, ProductionRecipe recipe) =>
        GetRecipeMultiplier(building, recipe) * recipe.ProductAmount;

    public List<ExchangeData> GetIngredientsOfRecipe(MapItemDefinition building, ProductionRecipe recipe) =>
        Times(recipe.Ingredients, GetRecipeMultiplier(building, recipe));

    public bool IsRecipeReady(MapItemDefinition building, ProductionRecipe recipe) =>
        _requiredAmountChecker.IsRequirementsMet(GetIngredientsOfRecipe(building, recipe));

    public List<ExchangeData> GetMissingIngredients(MapItemDefinition building, ProductionRecipe recipe) =>
        _requiredAmountChecker.GetMissingRequirements(GetIngredientsOfRecipe(building, recipe));

    /// <summary>The plain recipe of what lies there; none if content no longer has it.</summary>
    public ProductionRecipe? GetProductionRecipe(ProductionModel model, ProductionSlotModel slot)
    {
        var infos = _buildingInfoManager.GetProductionBuildingInfoCollection().ProductionBuildings;
        // True sorts before false, so recipes of the workshop's own type are tried first. Other
        // types follow, so a product that content has moved to another workshop is still found.
        return infos.OrderByDescending(info => info.Type == model.ProductionBuildingType).SelectMany(info => info.Recipes)
            .FirstOrDefault(recipe => recipe.Product == slot.ResourceItemType);
    }

    /// <summary>What was taken from the player for what lies there.</summary>
    public List<ExchangeData> GetPaidIngredients(ProductionRecipe recipe, ProductionSlotModel slot) =>
        Times(recipe.Ingredients, Math.Max(1, slot.ProductAmount / Math.Max(1, recipe.ProductAmount)));

    /// <inheritdoc cref="IProductionManager.GetProductLimit"/>
    public int GetProductLimit(MapItemDefinition building, ProductionRecipe recipe) =>
        GetRecipeMultiplier(building, recipe) * recipe.ProductLimit;

    /// <summary>
    /// The model counts goods as they are begun, so work in progress already lowers the rest.
    /// Without a model nothing is taken off.
    /// </summary>
    public int GetRecipeRemainingLimit(MapItemDefinition building, ProductionRecipe recipe) =>
        GetProductLimit(building, recipe) - (_workshops.Find(building)?.ProductionAmounts.GetValueOrDefault(recipe.Product) ?? 0);

    /// <summary>
    /// A limit below 1 means there is none. Otherwise it is reached once a whole batch no longer
    /// fits: with a limit of 10, 8 begun and 3 to a batch, 2 remain and the answer is true.
    /// </summary>
    public bool IsProductLimitReached(MapItemDefinition building, ProductionRecipe recipe) =>
        GetProductLimit(building, recipe) >= 1 && GetRecipeRemainingLimit(building, recipe) < GetProductAmount(building, recipe);

    /// <summary>
    /// Builds new entries, so the ingredients held by the recipe itself stay unscaled for the next
    /// caller.
    /// </summary>
    private static List<ExchangeData> Times(List<ExchangeData> ingredients, int multiplier) =>
        ingredients.ConvertAll(ingredient => new ExchangeData(ingredient.Type, ingredient.SubType, ingredient.Value * multiplier));
}
