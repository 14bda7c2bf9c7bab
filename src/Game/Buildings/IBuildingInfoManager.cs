using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Games;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings;

/// <summary>
/// Knows every kind of building by its subtype. The infos are shared, and nobody changes them. Asking for a type that the
/// kind doesn't have throws a <see cref="KeyNotFoundException"/>: ask first whether it is one.
/// </summary>
public interface IBuildingInfoManager : IService
{
    bool IsProductionBuilding(string subType);
    ProductionBuildingInfo GetProductionBuildingInfo(string type);
    ProductionBuildingInfoCollection GetProductionBuildingInfoCollection();

    bool IsSailBuilding(string subType);
    SailBuildingInfo GetSailBuildingInfo(string type);
    SailBuildingInfoCollection GetSailBuildingInfoCollection();

    bool IsFurnaceBuilding(string subType);
    FurnaceBuildingInfo GetFurnaceBuildingInfo(string type);
    FurnaceBuildingInfoCollection GetFurnaceBuildingInfoCollection();

    FurnacePrizeInfo GetFurnacePrizeInfo(string type);

    bool IsTavernBuilding(string subType);
    TavernBuildingInfo GetTavernBuildingInfo(string type);

    TavernFoodInfo GetTavernFoodInfo(string type);
    TavernFoodInfoCollection GetTavernFoodInfoCollection();

    bool IsFarmBuilding(string subType);
    FarmBuildingInfo GetFarmBuildingInfo(string type);
    FarmBuildingInfoCollection GetFarmBuildingInfoCollection();

    FarmPostInfo GetFarmPostInfo(string type);
    FarmPostInfoCollection GetFarmPostInfoCollection();

    bool IsTreeFarmBed(string subType);
    TreeFarmBedInfo GetTreeFarmBedInfo(string type);
    TreeFarmBedInfoCollection GetTreeFarmBedInfoCollection();

    bool IsTreeFarmPost(string subType);
    TreeFarmPostInfo GetTreeFarmPostInfo(string type);
    TreeFarmPostInfoCollection GetTreeFarmPostInfoCollection();

    bool IsAnimalBuilding(string subType);
    AnimalBuildingInfo GetAnimalBuildingInfo(string type);
    AnimalBuildingInfoCollection GetAnimalBuildingInfoCollection();

    bool IsMerchantBuilding(string subType);
    MerchantBuildingInfo GetMerchantBuildingInfo(string type);

    bool IsCargoPortBuilding(string subType);
    CargoPortBuildingInfo GetCargoPortBuildingInfo(string type);

    bool IsClaimableBuilding(string subType);
    ClaimableBuildingInfo GetClaimableBuildingInfo(string type);

    bool IsMineBuilding(string subType);
    MineBuildingInfo GetMineBuildingInfo(string type);
    MineBuildingInfoCollection GetMineBuildingInfoCollection();
    GameBuildingInfo GetGameBuildingInfoByType(string type);
    List<GameBuildingInfo> GetGameBuildingInfosByGameType(GameType gameType);

    /// <summary>There is nothing to do with it but to restore it.</summary>
    bool IsOnlyRestorableBuilding(string? buildingSubType);
    bool IsRestorableBuilding(string? buildingSubType);

    /// <summary>Of whatever kind; none for what was never a ruin.</summary>
    RestorableBuildingInfo? GetRestorableBuildingInfo(string buildingSubType);

    /// <summary>Of whatever kind but tree beds; none for what needs no level.</summary>
    LevelUnlockableBuildingInfo? GetLevelUnlockableBuildingInfo(string buildingSubType);

    void SetSailBuildingUpgradeRequirements(string groupKey);
    void SetCargoPortBuildingOrderRewardPoolsAndRewards(string groupKey);

    /// <summary>Those of which the player can't have any number, by resource item.</summary>
    Dictionary<int, FurnaceIngredientInfo> GetAllFurnaceIngredients();
    IReadOnlyList<ILimitableInfoCollection> GetLimitableInfoCollections();

    /// <summary>The first recipe that makes it: in workshops, on fields, from animals. None if nothing does.</summary>
    RecipeBase? GetRecipe(int resourceItemType);

    /// <summary>The goods that this very level lets the player make, once per recipe. What only expeditions know is left out.</summary>
    List<int> GetUnlockedRecipes(int newLevel);

    /// <summary>Seconds; 0 for what nothing makes.</summary>
    int GetProductionTimeOfResourceItem(int resourceItemType);

    /// <summary>What one piece is worth in coins, with everything that goes into it.</summary>
    int GetCumulativeCoinValue(int resourceItemType);

    /// <summary>The same, without the price that content may have given it.</summary>
    int CalculateCoinValue(int resourceItemType);
}
