/*
 * Wraps the port table of IBuildingInfoManager in extension methods, so that callers can ask for a
 * port type, fetch its content or pass on the group key for the reward pools without naming the
 * table.
 */
namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>What content says of ports.</summary>
public static class CargoPortBuildingInfos
{
    public static bool IsCargoPortBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<CargoPortBuildingInfoCollection>().Has(subType);
    public static CargoPortBuildingInfo GetCargoPortBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<CargoPortBuildingInfoCollection>().Get(type);
    public static void SetCargoPortBuildingOrderRewardPoolsAndRewards(this IBuildingInfoManager infos, string groupKey) =>
        infos.Table<CargoPortBuildingInfoCollection>().SetAllOrderRewardPoolsAndRewards(groupKey);
}
