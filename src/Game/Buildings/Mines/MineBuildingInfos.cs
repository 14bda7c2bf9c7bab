/*
 * Gives IBuildingInfoManager shortcuts into the mine table, keyed by the subtype of a map item, so
 * that callers needn't name the table; IsMineBuilding tells whether a subtype is in it.
 */
namespace BrindleCove.Game.Buildings.Mines;

/// <summary>What content says of mines.</summary>
public static class MineBuildingInfos
{
    public static bool IsMineBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<MineBuildingInfoCollection>().Has(subType);
    public static MineBuildingInfo GetMineBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<MineBuildingInfoCollection>().Get(type);
    public static MineBuildingInfoCollection GetMineBuildingInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<MineBuildingInfoCollection>();
}
