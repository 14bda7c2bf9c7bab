/*
 * Shortens the way from the building infos to the tables of taverns and dishes. IsTavernBuilding
 * asks whether a type has a row; the others fetch a row by its type, or the whole table of dishes.
 */
namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>What content says of taverns.</summary>
public static class TavernBuildingInfos
{
    public static bool IsTavernBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<TavernBuildingInfoCollection>().Has(subType);
    public static TavernBuildingInfo GetTavernBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<TavernBuildingInfoCollection>().Get(type);
    public static TavernFoodInfo GetTavernFoodInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<TavernFoodInfoCollection>().Get(type);
    public static TavernFoodInfoCollection GetTavernFoodInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<TavernFoodInfoCollection>();
}
