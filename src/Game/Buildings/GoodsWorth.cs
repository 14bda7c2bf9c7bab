using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings;

/// <summary>
/// What goods are worth in coins: the price that content gives them, or else what goes into them and the time it takes. The
/// results are part of the balance, so the sums stay in single precision.
/// </summary>
internal sealed class GoodsWorth(CoinValueCollection coinValues, ResourceItemManager items, Func<int, RecipeBase?> recipeOf)
{
    private const float TimePower = 0.65f;
    private const float Handwork = 1.2f;

    public int Of(int item)
    {
        var known = coinValues.GetCoinValueByType(item);
        return known != -1 ? known : Calculate(item);
    }

    public int Calculate(int item) => recipeOf(item) switch
    {
        FarmRecipe crop => PerPiece(crop, crop.CoinRequirement + 1 + TimeWorth(crop, 0.00379f)),
        ProductionRecipe product => PerPiece(product, (IngredientsOf(product) * Handwork) + 1 + TimeWorth(product, 0.0379f)),
        AnimalRecipe animal => PerPiece(animal, TimeWorth(animal, 0.01895f) + Of(animal.Ingredient) + ShareOfPrice(animal)),
        _ => items.GetResourceItemInfo(item).CoinValue,
    };

    private int IngredientsOf(ProductionRecipe recipe) => recipe.Ingredients.Sum(ingredient => ingredient.Value * Of(ingredient.SubType));

    private static int ShareOfPrice(AnimalRecipe animal) =>
        animal.ProductTotalAmount == 0 ? 0 : animal.Requirement.Value / animal.ProductTotalAmount;

    private static float TimeWorth(RecipeBase recipe, float factor) => MathF.Pow(recipe.TimeInSeconds * factor, TimePower);

    private static int PerPiece(RecipeBase recipe, float worth) => (int)MathF.Ceiling(worth / recipe.ProductAmount);
}
