/*
 * Compares what the steps of each workshop give with what the workshop is and can hold, and yields
 * a mistake for each mismatch. Check gathers the buffs of all steps of a workshop once, and judges
 * that list for the building it names, the goods it names, the places it adds and the factor it
 * sets. FaultsOfGoods compares the goods in the buffs with the recipes in both directions, with
 * GoodsOf to find the parameter that names them.
 */
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buffs.Workshops;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Checks.Tables.Buildings;

/// <summary>
/// Each step of a workshop is for that workshop alone, and leads to no more places than it can have. Masterpieces come with them.
/// </summary>
public sealed class StepRule : IContentRule
{
    private static readonly string NewSlot = BuffName.Of<AddProductionSlotBuffHandler>();
    private static readonly string Multiplier = BuffName.Of<MultiplyRecipeBuffHandler>();
    private static readonly string Masterpiece = BuffName.Of<UnlockSuperProductBuffHandler>();

    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var workshop in content.Table<ProductionBuildingInfoCollection>().ProductionBuildings)
        {
            var buffs = workshop.UpgradeInfoList.SelectMany(step => step.Buffs).ToList();
            // Both parameters must match. One that is left out reads as empty text, which equals
            // no building type, so a buff without a target is reported as well.
            foreach (var buff in buffs.Where(buff =>
                buff.BuffParameters.GetOptionalParam(BuffParameterKeys.MAP_ITEM_TYPE, "") != nameof(MapItemType.ProductionBuilding)
                || buff.BuffParameters.GetOptionalParam(BuffParameterKeys.MAP_ITEM_SUB_TYPE, "") != workshop.Type))
                yield return Mistake.InTable<ProductionBuildingInfoCollection>(workshop.Row(),
                    $"the \"{buff.BuffName}\" of one of its steps is for another building.");
            foreach (var fault in FaultsOfGoods(content, workshop, buffs))
                yield return Mistake.InTable<ProductionBuildingInfoCollection>(workshop.Row(), fault);
            // Places add up over all steps. With 2 at the start and three buffs of the value 1
            // they come to 5, so a "MaxSlotCount" of 4 is reported and one of 5 passes.
            var slots = workshop.InitialSlotCount + buffs.Where(buff => buff.BuffName == NewSlot).Sum(buff => buff.Value);
            if (slots > workshop.MaxSlotCount)
                yield return Mistake.InTable<ProductionBuildingInfoCollection>(workshop.Row(),
                    $"its steps lead to {slots} places. Raise \"MaxSlotCount\".");
            if (buffs.Exists(buff => buff.BuffName == Multiplier && buff.Value != 2))
                yield return Mistake.InTable<ProductionBuildingInfoCollection>(workshop.Row(),
                    $"the \"Value\" of \"{Multiplier}\" must be 2, for the switch in its window says \"x2\".");
            if (!workshop.UpgradeInfoList.TrueForAll(step => OrderRule.IsShown(step.RequiredItems)))
                yield return Mistake.InTable<ProductionBuildingInfoCollection>(workshop.Row(),
                    $"a step takes at most {OrderRule.MostGoods} kinds of goods and one price in coins or gems: its window shows no more.");
        }
    }

    private static IEnumerable<string> FaultsOfGoods(GameContent content, ProductionBuildingInfo workshop, List<BuffInfo> buffs)
    {
        // Goods stand as text in the buffs and as values in the recipes, so both comparisons below
        // turn the recipe's product into text first.
        var products = workshop.Recipes.ConvertAll(recipe => recipe.Product);
        // An empty name belongs to a buff for the whole workshop and is passed over. Any other
        // must be the product of one of its recipes.
        foreach (var buff in buffs.Where(buff => GoodsOf(buff) is not "" and var goods && !products.Exists(made => $"{made}" == goods)))
            yield return $"the \"{buff.BuffName}\" of one of its steps is for {GoodsOf(buff)}, which it doesn't make.";
        // The other direction: a recipe for a masterpiece needs a buff that unlocks this very
        // product. A product that isn't among the goods has no category here, and so isn't taken
        // for a masterpiece.
        foreach (var product in products.Where(made => content.Goods.GetValueOrDefault(made)?.Category == ResourceItemCategory.SuperProduct
            && !buffs.Exists(buff => buff.BuffName == Masterpiece && GoodsOf(buff) == $"{made}")))
            yield return $"nobody can ever make its {product}. One of its steps needs an \"{Masterpiece}\" for that.";
    }

    /// <summary>Empty for a buff that is about the whole workshop.</summary>
    private static string GoodsOf(BuffInfo buff) => buff.BuffParameters.GetOptionalParam(
        buff.BuffName == Multiplier ? BuffParameterKeys.RECIPE_ITEM : BuffParameterKeys.RESOURCE_ITEM_TYPE, "");
}
