/*
 * Extension methods that spare callers from knowing which table holds furnaces and which holds
 * their prizes, and that gather the capped ingredients for FurnaceCaps.
 */
namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>What content says of furnaces.</summary>
public static class FurnaceBuildingInfos
{
    public static bool IsFurnaceBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<FurnaceBuildingInfoCollection>().Has(subType);
    public static FurnaceBuildingInfo GetFurnaceBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<FurnaceBuildingInfoCollection>().Get(type);
    public static FurnaceBuildingInfoCollection GetFurnaceBuildingInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<FurnaceBuildingInfoCollection>();
    public static FurnacePrizeInfo GetFurnacePrizeInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<FurnacePrizeInfoCollection>().Get(type);

    /// <summary>Only those with a <see cref="FurnaceIngredientInfo.ProductCap"/>, by resource item.</summary>
    public static Dictionary<int, FurnaceIngredientInfo> GetAllFurnaceIngredients(this IBuildingInfoManager infos)
    {
        var limited = new Dictionary<int, FurnaceIngredientInfo>();
        // Several furnaces may eat the same resource. Writing by key lets the last one win, where
        // Add would throw: caps of 50 and then 80 leave 80. A cap of 0 means no limit and is left
        // out.
        foreach (var ingredient in infos.GetFurnaceBuildingInfoCollection().FurnaceBuildings.SelectMany(furnace => furnace.Ingredients))
            if (ingredient.ProductCap != 0) limited[ingredient.Type] = ingredient;
        return limited;
    }
}
