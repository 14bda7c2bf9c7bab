/*
 * Checks everything that makes goods: workshops, beds, stables and orchards. Most methods look at
 * one building or table, but MadeTwice compares all workshops, and MadeOfItself follows recipes
 * from product to ingredient across all recipe tables. Orchards and BedsWithoutTrees pair each
 * post with the beds of its TreeFarmBedType and share the work: the first asks whether a tree has
 * a limit at all, the second whether the limits are high enough for the beds.
 */
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Checks.Tables.Buildings;

/// <summary>Whatever is made is made in one place, and not of itself, and beds and animals have what they need.</summary>
public sealed class RecipeRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var workshops = content.Table<ProductionBuildingInfoCollection>().ProductionBuildings;
        var beds = content.Table<FarmBuildingInfoCollection>().FarmBuildings;
        var stables = content.Table<AnimalBuildingInfoCollection>().AnimalBuildings;
        // BedsWithoutTrees judges each bed limit at its own level, or at that of the first tree if
        // this is later. Say 3 beds are allowed from level 5 and the first tree opens at 8: level
        // 8 counts. If two trees are open then, with a limit of 1 each, there is room for 2, and 2
        // < 3 is a mistake.
        return
        [
            .. workshops.SelectMany(Twins), .. MadeTwice(workshops), .. workshops.SelectMany(Slots), .. MadeOfItself(content),
            .. beds.SelectMany(Wheatless), .. stables.SelectMany(info => Stables(info, content.Named)),
            .. Orchards(content), .. BedsWithoutTrees(content),
        ];
    }

    /// <summary>A workshop shows only one of the recipes that are still to come: nobody would look forward to the other.</summary>
    private static IEnumerable<Mistake> Twins(ProductionBuildingInfo workshop) =>
        from twins in workshop.Recipes.GroupBy(recipe => recipe.UnlockLevel)
        where twins.Count() > 1
        select Mistake.InTable<ProductionBuildingInfoCollection>(
            workshop.Row(), $"two recipes open at level {twins.Key}. Let them come one after the other.");

    /// <summary>
    /// Groups the workshops by what they make. One that has two recipes for the same product is
    /// counted once and isn't reported here. The mistake stands with the last of the makers, and
    /// its text names them all.
    /// </summary>
    private static IEnumerable<Mistake> MadeTwice(List<ProductionBuildingInfo> workshops) =>
        from workshop in workshops
        from recipe in workshop.Recipes
        group workshop by recipe.Product into makers
        where makers.Distinct().Count() > 1
        select Mistake.InTable<ProductionBuildingInfoCollection>(
            $"{makers.Last().Row()}, Product {makers.Key}",
            $"{string.Join(" and ", makers.Select(workshop => workshop.Type).Distinct())} both make it. "
                + "Hints know one place only: take it from one of them.");

    private static IEnumerable<Mistake> Slots(ProductionBuildingInfo info)
    {
        // Beginning with 2 slots and ending with 2 is fine; 0 at the beginning or 1 at the end
        // isn't.
        if (info.InitialSlotCount < 1 || info.MaxSlotCount < info.InitialSlotCount)
            yield return Mistake.InTable<ProductionBuildingInfoCollection>(
                info.Row(), "it begins with a slot at least, and \"MaxSlotCount\" isn't below \"InitialSlotCount\".");
    }

    /// <summary>What goods are worth is worked out from what they are made of, unless it is written down.</summary>
    private static IEnumerable<Mistake> MadeOfItself(GameContent content)
    {
        var priced = content.Table<CoinValueCollection>().CoinValues.Select(value => value.SubType).ToHashSet();
        // Several recipes may have the same product, and a dictionary would throw on the second.
        // The first one found stands for all.
        var recipes = content.RecipeTables().SelectMany(table => table.GetRecipes()).DistinctBy(recipe => recipe.Product)
            .ToDictionary(recipe => recipe.Product);
        // Starts from the parts of a product and goes on to the parts of those. If the product
        // turns up among them, its worth would depend on itself. If 1 is made of 2 and 2 of 1,
        // both are reported. A written price for 2 ends the search there, so 1 is in order again,
        // and 2 is left out as priced.
        return recipes.Keys.Where(product => !priced.Contains(product) && Course.After(PartsOf(product), PartsOf).Contains(product))
            .Select(product => Mistake.InTable<CoinValueCollection>(
                $"SubType {product}", "it is made of itself in the end. Add a row, or change the recipe."));

        // Something with a price counts as having no parts, which is what breaks a circle. Items
        // without a recipe, and recipes of other kinds, end the search as well.
        IEnumerable<int> PartsOf(int item) => priced.Contains(item) ? [] : recipes.GetValueOrDefault(item) switch
        {
            ProductionRecipe product => product.Ingredients.Select(part => part.SubType),
            AnimalRecipe animal => [animal.Ingredient],
            _ => [],
        };
    }

    private static IEnumerable<Mistake> Wheatless(FarmBuildingInfo bed)
    {
        // All three must hold for one and the same recipe: wheat that costs coins doesn't make up
        // for wheat that comes later. Beds of another type needn't grow it.
        if (bed.Type == BuildingTypeConstants.FARMBED
            && !bed.Recipes.Exists(recipe => recipe is { Product: GoodsIds.Wheat, UnlockLevel: <= 1, CoinRequirement: 0 }))
            yield return Mistake.InTable<FarmBuildingInfoCollection>(
                bed.Row(),
                $"the item {GoodsIds.Wheat} must grow here from level 1 on and for nothing. It is the first crop, and nobody may be left without.");
    }

    /// <summary>
    /// Only asks whether a tree of the bed is named in the limits of the post, not how many it
    /// allows.
    /// </summary>
    private static IEnumerable<Mistake> Orchards(GameContent content) =>
        from post in content.Table<TreeFarmPostInfoCollection>().TreeFarmPostInfos
        from bed in content.Table<TreeFarmBedInfoCollection>().TreeFarmBeds
        where bed.Type == post.TreeFarmBedType
        from tree in bed.RanchItemSubTypes.Except(post.TreeLimits.Select(limit => limit.Type))
        select Mistake.InTable<TreeFarmPostInfoCollection>(
            post.Row(), $"nobody may ever plant the tree {tree}. Say in \"TreeLimits\" how many there may be.");

    /// <summary>Players would pay for a bed and could plant nothing there. Before the first tree nobody has an orchard.</summary>
    private static IEnumerable<Mistake> BedsWithoutTrees(GameContent content) =>
        from post in content.Table<TreeFarmPostInfoCollection>().TreeFarmPostInfos
        from bed in content.Table<TreeFarmBedInfoCollection>().TreeFarmBeds
        where bed.Type == post.TreeFarmBedType
        let trees = content.Table<RanchItemInfoCollection>().RanchItemInfos.FindAll(tree => bed.RanchItemSubTypes.Contains(tree.SubType))
        where trees.Count > 0
        from beds in post.BedLimits
        let level = Math.Max(beds.Level, trees.Min(tree => tree.UnlockLevel))
        let room = trees.Where(tree => tree.UnlockLevel <= level)
            .Sum(tree => LimitHelper.GetLimit(post.ItemLimitInfosById.GetValueOrDefault(tree.SubType)?.LimitInfos ?? [], level))
        where room < beds.Limit
        select Mistake.InTable<TreeFarmPostInfoCollection>(
            post.Row(), $"at level {level} there may be {beds.Limit} beds, but only {room} trees. Raise a limit in \"TreeLimits\".");

    private static IEnumerable<Mistake> Stables(AnimalBuildingInfo stable, NamedThings named)
    {
        // No recipe is as wrong as two. The checks after this one still run.
        if (stable.Recipes.Count != 1) yield return Mistake.InTable<AnimalBuildingInfoCollection>(stable.Row(),
            "exactly one animal lives here: write one recipe.");
        // With 4 slots a limit of 4 is the highest that passes, at whatever level it stands.
        if (stable.Limits.Exists(limit => limit.Limit > stable.SlotCount))
            yield return Mistake.InTable<AnimalBuildingInfoCollection>(
                stable.Row(),
                $"there is room for {stable.SlotCount}, so no limit may be higher. Raise \"SlotCount\", and the places in its picture with it.");
        var look = ItemKind.NameOf(MapItemType.AnimalBuilding, stable.Type);
        // A stable without a look, or a look without "places", gives no count and is passed over.
        // More places than animals do no harm, so only too few are reported.
        if (named.Find(ItemLooks.Bundle, look)?["places"]?.AsArray().Count is { } places && places < stable.SlotCount)
            yield return Mistake.InBundle(
                ItemLooks.Bundle, look,
                $"it has {places} \"places\" for {stable.SlotCount} animals, and who has none is never seen. Add one for each.");
    }
}
