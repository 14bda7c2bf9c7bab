/*
 * Finds the lowest level at which a good can be had, from the makers in the farm, workshop, stable
 * and ranch tables; the lookup is built once, with the object, and Of only reads it.
 */
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>From which level on goods can be had.</summary>
internal sealed class GoodsLevels(GameContent content)
{
    /// <summary>
    /// A maker and its recipe must both be open, so the higher level counts: a bed of level 5 with
    /// a crop of level 3 gives 5. If a workshop makes the same good from 4 on, Of answers 4.
    /// </summary>
    private readonly ILookup<int, int> _levels = new[]
    {
        content.Table<FarmBuildingInfoCollection>().FarmBuildings.SelectMany(bed =>
            bed.Recipes.Select(crop => (crop.Product, Level: Math.Max(bed.UnlockLevel, crop.UnlockLevel)))),
        content.Table<ProductionBuildingInfoCollection>().ProductionBuildings
            .SelectMany(workshop => workshop.Recipes.Select(recipe => (
                recipe.Product, Level: Math.Max(workshop.UnlockLevel, recipe.UnlockLevel)))),
        content.Table<AnimalBuildingInfoCollection>().AnimalBuildings
            .SelectMany(stable => stable.Recipes.Select(animal => (
                animal.Product, Level: Math.Max(stable.UnlockLevel, animal.UnlockLevel)))),
        content.Table<RanchItemInfoCollection>().RanchItemInfos.Select(tree => (tree.Product, Level: tree.UnlockLevel)),
    }.SelectMany(makers => makers).ToLookup(made => made.Product, made => made.Level);

    /// <summary>What lies about can be had from the first one on.</summary>
    public int Of(int good) => _levels[good].DefaultIfEmpty(1).Min();
}
