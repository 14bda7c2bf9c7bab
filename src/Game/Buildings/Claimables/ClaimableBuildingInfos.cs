namespace BrindleCove.Game.Buildings.Claimables;

/// <summary>What content says of buildings that give something from time to time.</summary>
public static class ClaimableBuildingInfos
{
    public static bool IsClaimableBuilding(this IBuildingInfoManager infos, string subType) =>
        infos.Table<ClaimableBuildingInfoCollection>().Has(subType);
    public static ClaimableBuildingInfo GetClaimableBuildingInfo(this IBuildingInfoManager infos, string type) =>
        infos.Table<ClaimableBuildingInfoCollection>().Get(type);
}
