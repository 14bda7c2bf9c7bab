using System.Collections;
using BrindleCove.Framework.Content.Configuration;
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

/// <summary>Reads all that content says of buildings, and finds it by type.</summary>
public sealed class BuildingInfoManager : Manager, IBuildingInfoManager
{
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private readonly List<ILimitableInfoCollection> _limitableInfoCollections = [];
    private RestorableBuildingInfoCollection _restorableBuildingInfoCollection = new();
    private ProductionBuildingInfoCollection _productionBuildingInfoCollection = new();
    private SailBuildingInfoCollection _sailBuildingInfoCollection = new();
    private FurnaceBuildingInfoCollection _furnaceBuildingInfoCollection = new();
    private FurnacePrizeInfoCollection _furnacePrizeInfoCollection = new();
    private FarmBuildingInfoCollection _farmBuildingInfoCollection = new();
    private FarmPostInfoCollection _farmPostInfoCollection = new();
    private AnimalBuildingInfoCollection _animalBuildingInfoCollection = new();
    private MerchantBuildingInfoCollection _merchantBuildingInfoCollection = new();
    private CargoPortBuildingInfoCollection _cargoPortBuildingInfoCollection = new();
    private ClaimableBuildingInfoCollection _claimableBuildingInfoCollection = new();
    private TavernBuildingInfoCollection _tavernBuildingInfoCollection = new();
    private TavernFoodInfoCollection _tavernFoodInfoCollection = new();
    private MineBuildingInfoCollection _mineBuildingInfoCollection = new();
    private TreeFarmPostInfoCollection _treeFarmPostInfoCollection = new();
    private TreeFarmBedInfoCollection _treeFarmBedInfoCollection = new();
    private CoinValueCollection _coinValueCollection = new();
    private GameBuildingInfoCollection _gameBuildingInfoCollection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager, _ranchItemManager, _resourceItemManager];

    public bool IsProductionBuilding(string subType) => _productionBuildingInfoCollection.ProductionBuildingInfosByType.ContainsKey(subType);
    public ProductionBuildingInfo GetProductionBuildingInfo(string type) => Find(_productionBuildingInfoCollection.ProductionBuildingInfosByType, type);
    public ProductionBuildingInfoCollection GetProductionBuildingInfoCollection() => _productionBuildingInfoCollection;

    public bool IsSailBuilding(string subType) => _sailBuildingInfoCollection.SailBuildingInfosByType.ContainsKey(subType);
    public SailBuildingInfo GetSailBuildingInfo(string type) => Find(_sailBuildingInfoCollection.SailBuildingInfosByType, type);
    public SailBuildingInfoCollection GetSailBuildingInfoCollection() => _sailBuildingInfoCollection;

    public bool IsFurnaceBuilding(string subType) => _furnaceBuildingInfoCollection.FurnaceBuildingInfosByType.ContainsKey(subType);
    public FurnaceBuildingInfo GetFurnaceBuildingInfo(string type) => Find(_furnaceBuildingInfoCollection.FurnaceBuildingInfosByType, type);
    public FurnaceBuildingInfoCollection GetFurnaceBuildingInfoCollection() => _furnaceBuildingInfoCollection;

    public FurnacePrizeInfo GetFurnacePrizeInfo(string type) => Find(_furnacePrizeInfoCollection.FurnacePrizeInfosByType, type);

    public bool IsTavernBuilding(string subType) => _tavernBuildingInfoCollection.TavernBuildingInfosByType.ContainsKey(subType);
    public TavernBuildingInfo GetTavernBuildingInfo(string type) => Find(_tavernBuildingInfoCollection.TavernBuildingInfosByType, type);

    public TavernFoodInfo GetTavernFoodInfo(string type) => Find(_tavernFoodInfoCollection.TavernFoodInfosByType, type);
    public TavernFoodInfoCollection GetTavernFoodInfoCollection() => _tavernFoodInfoCollection;

    public bool IsFarmBuilding(string subType) => _farmBuildingInfoCollection.FarmBuildingInfosByType.ContainsKey(subType);
    public FarmBuildingInfo GetFarmBuildingInfo(string type) => Find(_farmBuildingInfoCollection.FarmBuildingInfosByType, type);
    public FarmBuildingInfoCollection GetFarmBuildingInfoCollection() => _farmBuildingInfoCollection;

    public FarmPostInfo GetFarmPostInfo(string type) => Find(_farmPostInfoCollection.FarmPostInfosByType, type);
    public FarmPostInfoCollection GetFarmPostInfoCollection() => _farmPostInfoCollection;

    public bool IsTreeFarmBed(string subType) => _treeFarmBedInfoCollection.TreeFarmBedInfosByType.ContainsKey(subType);
    public TreeFarmBedInfo GetTreeFarmBedInfo(string type) => Find(_treeFarmBedInfoCollection.TreeFarmBedInfosByType, type);
    public TreeFarmBedInfoCollection GetTreeFarmBedInfoCollection() => _treeFarmBedInfoCollection;

    public bool IsTreeFarmPost(string subType) => _treeFarmPostInfoCollection.TreeFarmPostInfosByType.ContainsKey(subType);
    public TreeFarmPostInfo GetTreeFarmPostInfo(string type) => Find(_treeFarmPostInfoCollection.TreeFarmPostInfosByType, type);
    public TreeFarmPostInfoCollection GetTreeFarmPostInfoCollection() => _treeFarmPostInfoCollection;

    public bool IsAnimalBuilding(string subType) => _animalBuildingInfoCollection.AnimalBuildingInfosByType.ContainsKey(subType);
    public AnimalBuildingInfo GetAnimalBuildingInfo(string type) => Find(_animalBuildingInfoCollection.AnimalBuildingInfosByType, type);
    public AnimalBuildingInfoCollection GetAnimalBuildingInfoCollection() => _animalBuildingInfoCollection;

    public bool IsMerchantBuilding(string subType) => _merchantBuildingInfoCollection.MerchantBuildingInfosByType.ContainsKey(subType);
    public MerchantBuildingInfo GetMerchantBuildingInfo(string type) => Find(_merchantBuildingInfoCollection.MerchantBuildingInfosByType, type);

    public bool IsCargoPortBuilding(string subType) => _cargoPortBuildingInfoCollection.CargoPortBuildingInfosByType.ContainsKey(subType);
    public CargoPortBuildingInfo GetCargoPortBuildingInfo(string type) => Find(_cargoPortBuildingInfoCollection.CargoPortBuildingInfosByType, type);

    public bool IsClaimableBuilding(string subType) => _claimableBuildingInfoCollection.ClaimableBuildingInfosByType.ContainsKey(subType);
    public ClaimableBuildingInfo GetClaimableBuildingInfo(string type) => Find(_claimableBuildingInfoCollection.ClaimableBuildingInfosByType, type);

    public bool IsMineBuilding(string subType) => _mineBuildingInfoCollection.MineBuildingInfosByType.ContainsKey(subType);
    public MineBuildingInfo GetMineBuildingInfo(string type) => Find(_mineBuildingInfoCollection.MineBuildingInfosByType, type);
    public MineBuildingInfoCollection GetMineBuildingInfoCollection() => _mineBuildingInfoCollection;
    public GameBuildingInfo GetGameBuildingInfoByType(string type) => _gameBuildingInfoCollection.GetInfoByType(type);
    public List<GameBuildingInfo> GetGameBuildingInfosByGameType(GameType gameType) =>
        _gameBuildingInfoCollection.GetInfosByGameType(gameType.ToString());

    public bool IsOnlyRestorableBuilding(string? buildingSubType) =>
        !string.IsNullOrEmpty(buildingSubType) && _restorableBuildingInfoCollection.RestorableBuildingInfosByType.ContainsKey(buildingSubType);

    public bool IsRestorableBuilding(string? buildingSubType) =>
        !string.IsNullOrEmpty(buildingSubType) && GetRestorableBuildingInfo(buildingSubType) != null;

    public RestorableBuildingInfo? GetRestorableBuildingInfo(string buildingSubType) =>
        _restorableBuildingInfoCollection.RestorableBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _productionBuildingInfoCollection.ProductionBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _animalBuildingInfoCollection.AnimalBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _furnaceBuildingInfoCollection.FurnaceBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _merchantBuildingInfoCollection.MerchantBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _cargoPortBuildingInfoCollection.CargoPortBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _tavernBuildingInfoCollection.TavernBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _claimableBuildingInfoCollection.ClaimableBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _mineBuildingInfoCollection.MineBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? (RestorableBuildingInfo?)_gameBuildingInfoCollection.GameBuildingInfosByType.GetValueOrDefault(buildingSubType);

    // A subtype belongs to one kind only, so what can be restored may come first.
    public LevelUnlockableBuildingInfo? GetLevelUnlockableBuildingInfo(string buildingSubType) =>
        GetRestorableBuildingInfo(buildingSubType)
        ?? _farmBuildingInfoCollection.FarmBuildingInfosByType.GetValueOrDefault(buildingSubType)
        ?? _farmPostInfoCollection.FarmPostInfosByType.GetValueOrDefault(buildingSubType)
        ?? _treeFarmPostInfoCollection.TreeFarmPostInfosByType.GetValueOrDefault(buildingSubType)
        ?? (LevelUnlockableBuildingInfo?)_sailBuildingInfoCollection.SailBuildingInfosByType.GetValueOrDefault(buildingSubType);

    public void SetSailBuildingUpgradeRequirements(string groupKey) => _sailBuildingInfoCollection.SetAllUpgradeRequirements(groupKey);

    public void SetCargoPortBuildingOrderRewardPoolsAndRewards(string groupKey) =>
        _cargoPortBuildingInfoCollection.SetAllOrderRewardPoolsAndRewards(groupKey);

    public Dictionary<int, FurnaceIngredientInfo> GetAllFurnaceIngredients()
    {
        var limited = new Dictionary<int, FurnaceIngredientInfo>();
        foreach (var ingredient in _furnaceBuildingInfoCollection.FurnaceBuildings.SelectMany(furnace => furnace.Ingredients))
            if (ingredient.ProductCap != 0) limited[ingredient.Type] = ingredient;
        return limited;
    }

    public IReadOnlyList<ILimitableInfoCollection> GetLimitableInfoCollections() => _limitableInfoCollections;

    public RecipeBase? GetRecipe(int resourceItemType) => Recipes.FirstOrDefault(recipe => recipe.Product == resourceItemType);

    public List<int> GetUnlockedRecipes(int newLevel) =>
    [
        .. Recipes.Where(recipe => recipe.UnlockLevel == newLevel && !_resourceItemManager.GetResourceItemInfo(recipe.Product).IsExpeditionItem)
            .Select(recipe => recipe.Product),
    ];

    public int GetProductionTimeOfResourceItem(int resourceItemType) => GetRecipe(resourceItemType)?.TimeInSeconds ?? 0;

    public int GetCumulativeCoinValue(int resourceItemType) => Worth.Of(resourceItemType);
    public int CalculateCoinValue(int resourceItemType) => Worth.Calculate(resourceItemType);

    protected override IEnumerator PreloadAssets()
    {
        Read<ProductionBuildingInfoCollection>("ProductionBuildings", infos => _productionBuildingInfoCollection = infos);
        Read<SailBuildingInfoCollection>("SailBuildings", infos => _sailBuildingInfoCollection = infos);
        Read<FurnaceBuildingInfoCollection>("FurnaceBuildings", infos => _furnaceBuildingInfoCollection = infos);
        Read<FurnacePrizeInfoCollection>("FurnacePrizes", infos => _furnacePrizeInfoCollection = infos);
        Read<FarmBuildingInfoCollection>("FarmBuildings", infos => _farmBuildingInfoCollection = infos);
        Read<FarmPostInfoCollection>("FarmPosts", infos => _limitableInfoCollections.Add(_farmPostInfoCollection = infos));
        Read<AnimalBuildingInfoCollection>("AnimalBuildings", infos => _limitableInfoCollections.Add(_animalBuildingInfoCollection = infos));
        Read<RestorableBuildingInfoCollection>("RestorableBuildings", infos => _restorableBuildingInfoCollection = infos);
        Read<MerchantBuildingInfoCollection>("MerchantBuildings", infos => _merchantBuildingInfoCollection = infos);
        Read<CargoPortBuildingInfoCollection>("CargoPortBuildings", infos => _cargoPortBuildingInfoCollection = infos);
        Read<ClaimableBuildingInfoCollection>("ClaimableBuildings", infos => _claimableBuildingInfoCollection = infos);
        Read<TavernBuildingInfoCollection>("TavernBuildings", infos => _tavernBuildingInfoCollection = infos);
        Read<TavernFoodInfoCollection>("TavernFoods", infos => _tavernFoodInfoCollection = infos);
        Read<MineBuildingInfoCollection>("MineBuildings", infos => _mineBuildingInfoCollection = infos);
        Read<TreeFarmPostInfoCollection>("TreeFarmPosts", infos => _limitableInfoCollections.Add(_treeFarmPostInfoCollection = infos));
        Read<TreeFarmBedInfoCollection>("TreeFarmBeds", infos => _treeFarmBedInfoCollection = infos);
        Read<CoinValueCollection>("CoinValues", infos => _coinValueCollection = infos);
        Read<GameBuildingInfoCollection>("GameBuildings", infos => _gameBuildingInfoCollection = infos);
        yield return WaitForAssets();
    }

    protected override IEnumerator InitializeManager()
    {
        SortTrees();
        SetManagerReady();
        yield break;
    }

    private IEnumerable<RecipeBase> Recipes =>
    [
        .. _productionBuildingInfoCollection.ProductionBuildingInfosByType.Values.SelectMany(info => info.Recipes),
        .. _farmBuildingInfoCollection.FarmBuildingInfosByType.Values.SelectMany(info => info.Recipes),
        .. _animalBuildingInfoCollection.AnimalBuildingInfosByType.Values.SelectMany(info => info.Recipes),
    ];

    private GoodsWorth Worth => new(_coinValueCollection, _resourceItemManager, GetRecipe);

    /// <summary>The trees themselves are known only now that their service has started.</summary>
    private void SortTrees()
    {
        foreach (var bed in _treeFarmBedInfoCollection.TreeFarmBeds)
            bed.RanchItemSubTypes = [.. bed.RanchItemSubTypes.OrderBy(tree => _ranchItemManager.GetRanchItemInfo(tree).UnlockLevel)];
    }

    private void Read<TCollection>(string name, Action<TCollection> keep) where TCollection : class, new() =>
        ReadCollection<TCollection>(name, collection => keep(collection ?? new()));

    private static TInfo Find<TInfo>(Dictionary<string, TInfo> infos, string type) =>
        infos.TryGetValue(type, out var info) ? info : throw new KeyNotFoundException($"No {typeof(TInfo).Name} of type \"{type}\"");
}
