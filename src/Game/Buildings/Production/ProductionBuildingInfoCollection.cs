using System.Text.Json.Serialization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>Buildings that make one thing out of others.</summary>
public sealed class ProductionBuildingInfoCollection : ISerializationHooks
{
    public List<ProductionBuildingInfo> ProductionBuildings { get; set; } = [];
    public Dictionary<string, ProductionBuildingInfo> ProductionBuildingInfosByType { get; private set; } = [];

    /// <summary>Who makes what.</summary>
    public ILookup<int, ProductionBuildingInfo> ProductionBuildingInfosByProduct { get; private set; } =
        Array.Empty<ProductionBuildingInfo>().ToLookup(_ => 0);

    public void OnAfterDeserialize()
    {
        foreach (var info in ProductionBuildings)
        {
            info.Recipes = [.. info.Recipes.OrderBy(recipe => recipe.UnlockLevel)];
            info.MaxStage = info.UpgradeInfoList.Count;
        }
        ProductionBuildingInfosByType = ProductionBuildings.ByType();
        ProductionBuildingInfosByProduct = ProductionBuildings.SelectMany(info => info.Recipes, (info, recipe) => (info, recipe.Product))
            .ToLookup(made => made.Product, made => made.info);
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

    /// <summary>The number of steps, not a field of content.</summary>
    [JsonIgnore] public int MaxStage { get; set; }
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
