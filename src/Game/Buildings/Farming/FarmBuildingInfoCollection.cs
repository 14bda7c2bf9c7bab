using System.Text.Json.Serialization;
using BrindleCove.Game.Buildings.Production;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Kinds of beds.</summary>
public sealed class FarmBuildingInfoCollection : ISerializationHooks
{
    public List<FarmBuildingInfo> FarmBuildings { get; set; } = [];
    public Dictionary<string, FarmBuildingInfo> FarmBuildingInfosByType { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        foreach (var info in FarmBuildings) info.Recipes = [.. info.Recipes.OrderBy(recipe => recipe.UnlockLevel)];
        FarmBuildingInfosByType = FarmBuildings.ByType();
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
    public const int StarterCrop = 80;

    /// <summary>Coins, as content has them.</summary>
    public int CoinRequirement { get; set; }

    /// <summary>What sowing costs.</summary>
    [JsonIgnore] public int SeedPrice => Product == StarterCrop ? 0 : CoinRequirement;
    public float GemValue { get; set; }

    /// <summary>What comes on top of the harvest; 0: nothing.</summary>
    public int RewardPackId { get; set; }
}
