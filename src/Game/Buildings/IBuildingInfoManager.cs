using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings;

/// <summary>
/// Knows every kind of building by its subtype. The infos are shared, and nobody changes them. Each kind adds its own
/// questions in its folder, such as <c>IsFarmBuilding</c> and <c>GetFarmBuildingInfo</c>. Asking for a type that the kind
/// doesn't have throws a <see cref="KeyNotFoundException"/>: ask first whether it is one.
/// </summary>
public interface IBuildingInfoManager : IService
{
    /// <summary>One that bears a <see cref="BuildingTableAttribute"/>; empty if content lacks it.</summary>
    T Table<T>() where T : class, new();

    /// <summary>
    /// A ruin that is no building of another kind. Most are only a sight once they are mended; for the others see
    /// <see cref="BuildingTypeConstants.IsVisitedWhenMended"/>.
    /// </summary>
    bool IsOnlyRestorableBuilding(string? buildingSubType);
    bool IsRestorableBuilding(string? buildingSubType);

    /// <summary>Of whatever kind; none for what can't be a ruin, such as a bed.</summary>
    RestorableBuildingInfo? GetRestorableBuildingInfo(string buildingSubType);

    /// <summary>Of whatever kind but tree beds; none for what is no building.</summary>
    LevelUnlockableBuildingInfo? GetLevelUnlockableBuildingInfo(string buildingSubType);

    IReadOnlyList<ILimitableInfoCollection> GetLimitableInfoCollections();

    /// <summary>The first recipe that makes it: in workshops, on fields, from animals. None if nothing does.</summary>
    RecipeBase? GetRecipe(int resourceItemType);

    /// <summary>The player's level from which on it is made, grown or given; 1 for what comes from elsewhere, even from a mine.</summary>
    int GetUnlockLevelOfResourceItem(int resourceItemType);

    /// <summary>How many workshops, beds or animals that yield it the player may have by now.</summary>
    int GetTileLimitOfResourceItem(int resourceItemType);
    GoodsMaker GetBuildingInfoPairOfResourceItem(int resourceItemType);

    /// <summary>The workshop must grow before it can make this. Ordinary goods never wait for that.</summary>
    bool IsSuperProductLocked(ProductionBuildingInfo info, int resourceItemType);
    bool IsSuperProductLockedInAnyBuilding(int resourceItemType);

    /// <summary>The goods that this very level lets the player make, once per recipe. What only expeditions know is left out.</summary>
    List<int> GetUnlockedRecipes(int newLevel);

    /// <summary>Seconds; 0 without a recipe, as for fruit.</summary>
    int GetProductionTimeOfResourceItem(int resourceItemType);

    /// <summary>What one piece is worth in coins, with everything that goes into it.</summary>
    int GetCumulativeCoinValue(int resourceItemType);

    /// <summary>The same, without its own row in <see cref="CoinValueCollection"/>.</summary>
    int CalculateCoinValue(int resourceItemType);
}
