/*
 * Answers questions about ships through the general building info manager, by way of its table of
 * ships.
 */
namespace BrindleCove.Game.Buildings.Sail;

/// <summary>What content says of ships.</summary>
public static class SailBuildingInfos
{
    public static bool IsSailBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<SailBuildingInfoCollection>().Has(subType);
    public static SailBuildingInfo GetSailBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<SailBuildingInfoCollection>().Get(type);
    public static SailBuildingInfoCollection GetSailBuildingInfoCollection(this IBuildingInfoManager infos) =>
        infos.Table<SailBuildingInfoCollection>();
    /// <summary>
    /// Changes the table itself, for all ships at once; a requirement list fetched earlier still
    /// holds the former group's stages.
    /// </summary>
    public static void SetSailBuildingUpgradeRequirements(this IBuildingInfoManager infos, string groupKey) =>
        infos.GetSailBuildingInfoCollection().SetAllUpgradeRequirements(groupKey);
}
