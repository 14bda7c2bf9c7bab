namespace BrindleCove.Game.Buildings.Production;

/// <summary>A kind of building that makes goods.</summary>
public interface IRecipeTable
{
    IEnumerable<RecipeBase> GetRecipes();
}
