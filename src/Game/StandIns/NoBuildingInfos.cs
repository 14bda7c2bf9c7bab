using BrindleCove.Game.Buildings;

namespace BrindleCove.Game.StandIns;

/// <summary>Nothing is known of any building, so none of them needs a level.</summary>
public sealed class NoBuildingInfos : StandIn, IBuildingInfoManager
{
    public LevelUnlockableBuildingInfo? GetLevelUnlockableBuildingInfo(string buildingSubType) => null;
    public bool IsOnlyRestorableBuilding(string buildingSubType) => false;
    public int GetCumulativeCoinValue(int resourceItemType) => 0;
}
