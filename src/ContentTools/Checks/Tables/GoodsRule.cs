using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>The numbers of goods don't clash with others, and lessons can't be passed by shopping.</summary>
public sealed class GoodsRule : IContentRule
{
    /// <summary>Decorations are counted from here on.</summary>
    private const int FirstDecoration = 100_000;

    /// <summary>The first customers ask for them before the lessons about them have come.</summary>
    private static readonly int[] NeverForGems = [GoodsIds.Stone, GoodsIds.Corn, GoodsIds.Carrot, GoodsIds.Egg];

    /// <summary>They share their numbers with things that aren't goods, which furnaces can't tell apart.</summary>
    private static readonly int[] NeverInFurnaces = [GoodsIds.Stone, GoodsIds.Clay];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var item in content.Goods.Values)
        {
            if (item.Type is <= 0 or >= FirstDecoration) yield return Wrong(item, $"goods are numbered from 1 to {FirstDecoration - 1}.");
            if (item.GemValue > 0 && NeverForGems.Contains(item.Type)) yield return Wrong(
                item, "\"GemValue\" must be 0, or players buy what the lessons want to show.");
        }

        foreach (var furnace in content.Table<FurnaceBuildingInfoCollection>("FurnaceBuildings").FurnaceBuildings)
            foreach (var ingredient in furnace.Ingredients.Where(ingredient => NeverInFurnaces.Contains(ingredient.Type)))
                yield return Mistake.InTable(
                    "FurnaceBuildings", furnace.Type,
                    $"the item {ingredient.Type} can't be an ingredient, for a token and an avatar have its number.");
    }

    private static Mistake Wrong(ResourceItemInfo item, string cure) => Mistake.InTable("ResourceItems", $"Type {item.Type}", cure);
}
