/*
 * Loads the content tables whose classes carry BuildingTableAttribute and answers questions about
 * buildings, recipes and goods from them. PreloadAssets fills _tables, keyed by class;
 * InitializeManager then derives the search order, the recipe tables and the goods lookup from it,
 * so preloading must come first. Queries by subtype go through Search, those about products
 * through Recipes, GoodsOrigin or GoodsWorth. Before initialization the derived arrays are empty
 * and _origin is null, so a recipe lookup finds nothing and an origin lookup throws.
 */
using System.Collections;
using System.Reflection;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings;

/// <summary>Reads all that content says of buildings, and finds it by type.</summary>
public sealed class BuildingInfoManager : Manager, IBuildingInfoManager
{
    /// <summary>
    /// Read is generic and private, while the table classes are known only at run time, so it is
    /// found by name here and closed over a class in PreloadAssets.
    /// </summary>
    private static readonly MethodInfo ReadMethod = typeof(BuildingInfoManager)
        .GetMethod(nameof(Read), BindingFlags.Instance | BindingFlags.NonPublic)!;

    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;

    private readonly Dictionary<Type, object> _tables = [];
    private IInfoTable[] _searched = [];
    private ILimitableInfoCollection[] _limitableInfoCollections = [];
    private IRecipeTable[] _makers = [];
    private GoodsOrigin _origin = null!; // InitializeManager makes it

    /// <summary>
    /// Initialization sorts trees by their ranch item info, so that manager must be ready before.
    /// The level and buff managers are left out because only later queries use them here.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager, _ranchItemManager, _resourceItemManager];

    /// <summary>
    /// Matches the exact class. A table that wasn't read yields a new, empty one on each call, so
    /// callers needn't check for null, but changes made to it are lost.
    /// </summary>
    public T Table<T>() where T : class, new() => _tables.GetValueOrDefault(typeof(T)) as T ?? new();

    public bool IsOnlyRestorableBuilding(string? buildingSubType) =>
        !string.IsNullOrEmpty(buildingSubType) && Table<RestorableBuildingInfoCollection>().Has(buildingSubType);

    /// <summary>
    /// Wider than IsOnlyRestorableBuilding: a cargo port counts too, as its info derives from
    /// RestorableBuildingInfo.
    /// </summary>
    public bool IsRestorableBuilding(string? buildingSubType) =>
        !string.IsNullOrEmpty(buildingSubType) && GetRestorableBuildingInfo(buildingSubType) != null;

    public RestorableBuildingInfo? GetRestorableBuildingInfo(string buildingSubType) => Search<RestorableBuildingInfo>(buildingSubType);

    public LevelUnlockableBuildingInfo? GetLevelUnlockableBuildingInfo(string buildingSubType) =>
        Search<LevelUnlockableBuildingInfo>(buildingSubType);

    public IReadOnlyList<ILimitableInfoCollection> GetLimitableInfoCollections() => _limitableInfoCollections;

    /// <summary>
    /// If several recipes make the same product, the first in the order of _makers wins.
    /// </summary>
    public RecipeBase? GetRecipe(int resourceItemType) => Recipes.FirstOrDefault(recipe => recipe.Product == resourceItemType);

    /// <summary>
    /// Takes only what opens exactly at this level: for 7, a recipe of level 6 is left out.
    /// </summary>
    public List<int> GetUnlockedRecipes(int newLevel) =>
    [
        .. Recipes.Where(recipe => recipe.UnlockLevel == newLevel
            && !_resourceItemManager.GetResourceItemInfo(recipe.Product).IsExpeditionItem)
            .Select(recipe => recipe.Product),
    ];

    public int GetUnlockLevelOfResourceItem(int resourceItemType) => _origin.UnlockLevelOf(resourceItemType);

    public int GetTileLimitOfResourceItem(int resourceItemType) =>
        _origin.TileLimitOf(resourceItemType, _levelManager.GetLevel(), _configurationManager);

    public GoodsMaker GetBuildingInfoPairOfResourceItem(int resourceItemType) => _origin.MakerOf(resourceItemType);

    /// <summary>
    /// An unknown item, or one of another category, is never locked. A super product stays locked
    /// until an active buff of this building type names that very item.
    /// </summary>
    public bool IsSuperProductLocked(ProductionBuildingInfo info, int resourceItemType) =>
        _resourceItemManager.FindResourceItemInfo(resourceItemType)?.Category == ResourceItemCategory.SuperProduct
        && !_buffManager.GetActiveBuffsOfType(MapItemType.ProductionBuilding, info.Type, BuffType.UnlockSuperProduct)
            .Exists(buff => buff.BuffParameters.ResourceItem() == resourceItemType);

    /// <summary>
    /// The first workshop listed for the product decides. A product without a workshop counts as
    /// not locked.
    /// </summary>
    public bool IsSuperProductLockedInAnyBuilding(int resourceItemType) =>
        Table<ProductionBuildingInfoCollection>().ProductionBuildingInfosByProduct.TryGetValue(resourceItemType, out var workshops)
        && IsSuperProductLocked(workshops[0], resourceItemType);

    public int GetProductionTimeOfResourceItem(int resourceItemType) => GetRecipe(resourceItemType)?.TimeInSeconds ?? 0;

    public int GetCumulativeCoinValue(int resourceItemType) => Worth.Of(resourceItemType);
    public int CalculateCoinValue(int resourceItemType) => Worth.Calculate(resourceItemType);

    protected override IEnumerator PreloadAssets()
    {
        foreach (var (_, type) in BuildingTableAttribute.All) ReadMethod.MakeGenericMethod(type).Invoke(this, []);
        yield return WaitForAssets();
        if (_tables.Count < BuildingTableAttribute.All.Count) SetState(ServiceState.Failed); // or beds would forget what grows in them
    }

    protected override IEnumerator InitializeManager()
    {
        // Place 0 drops out; place 3 is asked before place 8. A class with a place must implement
        // IInfoTable, or the cast throws.
        _searched = [.. BuildingTableAttribute.All.Where(kind => kind.Table.SearchPlace > 0).OrderBy(kind => kind.Table.SearchPlace)
            .Select(kind => (IInfoTable)_tables[kind.Class])];

        // Workshops come before fields and fields before animals, as their numbers do.
        var byKind = BuildingTableAttribute.All.OrderBy(kind => kind.Table.Kind).Select(kind => _tables[kind.Class]).ToList();
        _limitableInfoCollections = [.. byKind.OfType<ILimitableInfoCollection>()];
        _makers = [.. byKind.OfType<IRecipeTable>()];
        SortTrees();
        _origin = new(this, _ranchItemManager);
        SetManagerReady();
        yield break;
    }

    private IEnumerable<RecipeBase> Recipes => _makers.SelectMany(table => table.GetRecipes());

    private GoodsWorth Worth => new(Table<CoinValueCollection>(), _resourceItemManager, GetRecipe);

    private T? Search<T>(string subType) where T : class
    {
        // A row of another type doesn't end the search; the next table is asked.
        foreach (var table in _searched)
            if (table.Find(subType) is T info) return info;
        return null;
    }

    /// <summary>The trees themselves are known only now that their service has started.</summary>
    private void SortTrees()
    {
        // Changes the beds in place, so all readers of the table see this order. Trees of equal
        // level keep their order from content.
        foreach (var bed in Table<TreeFarmBedInfoCollection>().TreeFarmBeds)
            bed.RanchItemSubTypes = [.. bed.RanchItemSubTypes.OrderBy(tree => _ranchItemManager.GetRanchItemInfo(tree).UnlockLevel)];
    }

    private void Read<TTable>() where TTable : class => ReadCollection<TTable>(table =>
    {
        // A table that failed to load leaves no entry, which is how the count in PreloadAssets
        // notices it.
        if (table != null) _tables[typeof(TTable)] = table;
    });
}
