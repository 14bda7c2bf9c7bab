using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.ContentTools.Checks.Tables;

internal static class GoodsRows
{
    public static Mistake Wrong(this ResourceItemInfo item, string cure) =>
        Mistake.InTable<ResourceItemCollection>($"Type {item.Type}", cure);

    /// <summary>In the order of the game, which takes the first that makes a thing.</summary>
    public static IEnumerable<IRecipeTable> RecipeTables(this GameContent content) =>
        content.TablesWith<IRecipeTable>().OrderBy(BuildingTableAttribute.KindOf);

    /// <summary>From which level on the game takes it that players can have such goods.</summary>
    public static int LevelOf(this GameContent content, int goods) => GoodsOrigin.UnlockLevelOf(
        goods,
        content.RecipeTables().SelectMany(table => table.GetRecipes()).FirstOrDefault(recipe => recipe.Product == goods),
        content.Table<RanchItemInfoCollection>().RanchItemInfos.Find(tree => tree.Product == goods),
        content.Table<ClaimableBuildingInfoCollection>(), content.Table<FurnaceBuildingInfoCollection>());
}
