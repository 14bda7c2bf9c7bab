using System.Text.Json.Serialization;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Kinds of beds.</summary>
[BuildingTable(FARM_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.FarmBuilding, SearchPlace = 5)]
public sealed class FarmBuildingInfoCollection : InfoTable<FarmBuildingInfo>, IRecipeTable
{
    public const string FARM_BUILDING_INFO_COLLECTION_PATH = "FarmBuildings";

    public List<FarmBuildingInfo> FarmBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, FarmBuildingInfo> FarmBuildingInfosByType => InfosByType;
    protected override List<FarmBuildingInfo> Infos => FarmBuildings;

    public IEnumerable<RecipeBase> GetRecipes() => FarmBuildings.SelectMany(info => info.Recipes);

    public override void OnAfterDeserialize()
    {
        foreach (var info in FarmBuildings) info.Recipes = [.. info.Recipes.OrderBy(recipe => recipe.UnlockLevel)];
        base.OnAfterDeserialize();
    }
}

public sealed class FarmBuildingInfo : LevelUnlockableBuildingInfo
{
    /// <summary>What grows there, by level.</summary>
    public List<FarmRecipe> Recipes { get; set; } = [];

    /// <summary>Coins for one more bed.</summary>
    public int Cost { get; set; }
}

public sealed class FarmRecipe : RecipeBase
{
    /// <summary>Whoever has no coins left can still sow this.</summary>
    public const int StarterCrop = GoodsIds.Wheat;

    /// <summary>Coins, as content has them.</summary>
    public int CoinRequirement { get; set; }

    /// <summary>What sowing costs.</summary>
    [JsonIgnore] public int SeedPrice => Product == StarterCrop ? 0 : CoinRequirement;
    public float GemValue { get; set; }

    /// <summary>What comes on top of the harvest; 0: nothing.</summary>
    public int RewardPackId { get; set; }
}
