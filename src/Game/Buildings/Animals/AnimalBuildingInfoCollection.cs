using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>Where animals live.</summary>
[BuildingTable(ANIMAL_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.AnimalBuilding, SearchPlace = 3)]
public sealed class AnimalBuildingInfoCollection : InfoTable<AnimalBuildingInfo>, IRecipeTable, ILimitableInfoCollection
{
    public const string ANIMAL_BUILDING_INFO_COLLECTION_PATH = "AnimalBuildings";

    public const string LIMIT_THUMBNAILS_BUNDLE_NAME = DynamicSpriteBundleNames.LIMIT_ANIMALS_THUMBNAILS_BUNDLENAME;

    public List<AnimalBuildingInfo> AnimalBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, AnimalBuildingInfo> AnimalBuildingInfosByType => InfosByType;
    protected override List<AnimalBuildingInfo> Infos => AnimalBuildings;

    public IEnumerable<RecipeBase> GetRecipes() => AnimalBuildings.SelectMany(info => info.Recipes);

    public override void OnAfterDeserialize()
    {
        foreach (var info in AnimalBuildings) info.Limits.Sort();
        base.OnAfterDeserialize();
    }

    public IReadOnlyList<ILimitableInfo> GetLimitableInfoList() => AnimalBuildings;
    public string GetLimitThumbnailsBundleName() => LIMIT_THUMBNAILS_BUNDLE_NAME;
}

public sealed class AnimalBuildingInfo : RestorableBuildingInfo, ILimitableInfo
{
    /// <summary>The animal that lives there. The content check allows only one.</summary>
    public List<AnimalRecipe> Recipes { get; set; } = [];
    public List<LimitInfo> Limits { get; set; } = [];
    public int SlotCount { get; set; }

    public IReadOnlyList<LimitInfo> GetLimitInfoList() => Limits;
    public string GetLimitableType() => Type;
}

/// <summary>An animal and what it gives.</summary>
public sealed class AnimalRecipe : RecipeBase
{
    public string AnimalType { get; set; } = "";
    public string TranslationKey { get; set; } = "";

    /// <summary>Its picture in the list of all that are sold for a house.</summary>
    public string ThumbnailName { get; set; } = "";

    /// <summary>
    /// It takes only so long until the player has done all <see cref="FirstTimeQuestIds"/>: the story waits for the first ones.
    /// </summary>
    public int FirstTimeInSeconds { get; set; }
    public List<int> FirstTimeQuestIds { get; set; } = [];

    /// <summary>The resource item that it eats.</summary>
    public int Ingredient { get; set; }

    /// <summary>What it gives in its life.</summary>
    public int ProductTotalAmount { get; set; }

    /// <summary>What the animal costs.</summary>
    public ExchangeData Requirement { get; set; } = new();
    public List<ExchangeData> ExpirationRewards { get; set; } = [];
    public int RewardPackId { get; set; }

    /// <summary>An animal that has given so much leaves after its next product, and isn't hungry again.</summary>
    public bool IsLastAfter(int completedAmount) => completedAmount + ProductAmount >= ProductTotalAmount;
}
