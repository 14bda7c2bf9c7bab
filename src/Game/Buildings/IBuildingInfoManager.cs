namespace BrindleCove.Game.Buildings;

/// <summary>Knows every kind of building by its subtype.</summary>
public interface IBuildingInfoManager : IService
{
    /// <summary>None for a kind that needs no level.</summary>
    LevelUnlockableBuildingInfo? GetLevelUnlockableBuildingInfo(string buildingSubType);

    /// <summary>There is nothing to do with it but to restore it.</summary>
    bool IsOnlyRestorableBuilding(string buildingSubType);

    /// <summary>What one piece is worth in coins, with everything that goes into it.</summary>
    int GetCumulativeCoinValue(int resourceItemType);
}
