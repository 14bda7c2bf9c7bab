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
    /// <summary>What sowing costs.</summary>
    public int CoinRequirement { get; set; }
    public float GemValue { get; set; }

    /// <summary>What comes on top of the harvest; 0: nothing.</summary>
    public int RewardPackId { get; set; }
}
