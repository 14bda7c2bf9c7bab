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

    /// <summary>From which level on the game takes it that players can have such goods.</summary>
    public static int LevelOf(this GameContent content, int goods) => GoodsOrigin.UnlockLevelOf(
        goods,
        content.TablesWith<IRecipeTable>().SelectMany(table => table.GetRecipes()).FirstOrDefault(recipe => recipe.Product == goods),
        content.Table<RanchItemInfoCollection>().RanchItemInfos.Find(tree => tree.Product == goods),
        content.Table<ClaimableBuildingInfoCollection>(), content.Table<FurnaceBuildingInfoCollection>());
}
