using System.Text.Json.Serialization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>Buildings that make one thing out of others.</summary>
[BuildingTable(PRODUCTION_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.ProductionBuilding, SearchPlace = 2)]
public sealed class ProductionBuildingInfoCollection : InfoTable<ProductionBuildingInfo>, IRecipeTable
{
    public const string PRODUCTION_BUILDING_INFO_COLLECTION_PATH = "ProductionBuildings";

    public List<ProductionBuildingInfo> ProductionBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, ProductionBuildingInfo> ProductionBuildingInfosByType => InfosByType;

    /// <summary>Those that make it, once for each of their recipes for it.</summary>
    public IReadOnlyDictionary<int, List<ProductionBuildingInfo>> ProductionBuildingInfosByProduct { get; private set; } =
        new Dictionary<int, List<ProductionBuildingInfo>>();

    protected override List<ProductionBuildingInfo> Infos => ProductionBuildings;

    public IEnumerable<RecipeBase> GetRecipes() => ProductionBuildings.SelectMany(info => info.Recipes);

    public override void OnAfterDeserialize()
    {
        foreach (var info in ProductionBuildings) info.Recipes = [.. info.Recipes.OrderBy(recipe => recipe.UnlockLevel)];
        base.OnAfterDeserialize();
        ProductionBuildingInfosByProduct = ProductionBuildings.SelectMany(info => info.Recipes, (info, recipe) => (info, recipe.Product))
            .GroupBy(made => made.Product, made => made.info).ToDictionary(made => made.Key, made => made.ToList());
    }
}

public sealed class ProductionBuildingInfo : RestorableBuildingInfo
{
    public List<ProductionRecipe> Recipes { get; set; } = [];

    /// <summary>Its window offers to let it grow.</summary>
    public bool IsUpgradeOn { get; set; }
    public List<BuildingUpgradeInfo> UpgradeInfoList { get; set; } = [];
    public int InitialSlotCount { get; set; }
    public int MaxSlotCount { get; set; }

    /// <summary>What the first slot beyond the initial ones costs.</summary>
    public int NewSlotGemAmount { get; set; }

    [JsonIgnore] public int MaxStage => UpgradeInfoList.Count;
}

public sealed class ProductionRecipe : RecipeBase
{
    public List<ExchangeData> Ingredients { get; set; } = [];

    /// <summary>How many a building may ever start; below 1: any number.</summary>
    public int ProductLimit { get; set; }

    /// <summary>A variant that makes several at once.</summary>
    public bool IsUpgradedRecipe { get; set; }
    public int ProductMultiplier { get; set; } = 1;

    /// <summary>Shares nothing with this one, so that it can become a variant.</summary>
    public ProductionRecipe Clone() => new()
    {
        Ingredients = GetCloneIngredientsList(),
        ProductLimit = ProductLimit,
        IsUpgradedRecipe = IsUpgradedRecipe,
        Product = Product,
        ProductAmount = ProductAmount,
        TimeInSeconds = TimeInSeconds,
        UnlockLevel = UnlockLevel,
        ProductMultiplier = ProductMultiplier,
        RequiredQuestIds = [.. RequiredQuestIds],
        RequiredEventQuestIds = [.. RequiredEventQuestIds],
    };

    public List<ExchangeData> GetCloneIngredientsList() => Ingredients.CloneExchangeList();
}
