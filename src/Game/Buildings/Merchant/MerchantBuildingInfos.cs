/*
 * Extends the building info manager with lookups in the market table, so callers need only a
 * subtype and not the table's class.
 */
namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>What content says of markets.</summary>
public static class MerchantBuildingInfos
{
    public static bool IsMerchantBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<MerchantBuildingInfoCollection>().Has(subType);
    public static MerchantBuildingInfo GetMerchantBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<MerchantBuildingInfoCollection>().Get(type);
}
