using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings;

/// <summary>The building that yields something; both are empty for what comes from elsewhere, even from a mine.</summary>
public readonly record struct GoodsMaker(string MapItemType, string SubType)
{
    public static readonly GoodsMaker None = new("", "");

    public GoodsMaker(MapItemType type, string subType) : this(type.ToString(), subType) { }
}

/// <summary>
/// Where goods come from. Workshops are asked first, then fields, animals and trees, and what only gives them now and then. Whoever draws
/// an order asks of all goods again and again, so the answers are kept.
/// </summary>
internal sealed class GoodsOrigin(IBuildingInfoManager infos, RanchItemManager ranchItems)
{
    private readonly Dictionary<int, int> _levels = [];
    private readonly Dictionary<int, GoodsMaker> _makers = [];

    public int UnlockLevelOf(int item) => _levels.TryGetValue(item, out var known) ? known : _levels[item] = FindUnlockLevel(item);

    /// <summary>The same from tables alone: the checker of the content has nothing else.</summary>
    public static int UnlockLevelOf(
        int item, RecipeBase? recipe, RanchItemInfo? tree, ClaimableBuildingInfoCollection givers,
        FurnaceBuildingInfoCollection furnaces) =>
        recipe?.UnlockLevel
        ?? tree?.UnlockLevel
        ?? givers.ClaimableBuildings.Find(info => info.BaseRewards.HasGoods(item))?.UnlockLevel
        ?? furnaces.FurnaceBuildings.Find(info => info.RandomRewards.HasGoods(item))?.UnlockLevel
        ?? 1;

    public GoodsMaker MakerOf(int item) => _makers.TryGetValue(item, out var known) ? known : _makers[item] = FindMaker(item);

    /// <summary>How many that yield it the player may have at this level.</summary>
    public int TileLimitOf(int item, int level, ConfigurationManager configuration)
    {
        if (Production.Exists(info => Makes(info.Recipes, item))) return configuration.GetIntConfiguration("Building.Limit.Production", 3);
        foreach (var farm in Farms.Where(info => Makes(info.Recipes, item)))
            if (infos.FindFarmPostOf(farm.Type) is { } post) return post.LimitAt(level);
        if (Animals.Find(info => Makes(info.Recipes, item)) is { } animals) return LimitHelper.GetLimit(animals.Limits, level, true);
        if (TreeOf(item) is { Bed.Type: BuildingTypeConstants.TREE_FARM_BED }
            && infos.Table<TreeFarmPostInfoCollection>().Find(BuildingTypeConstants.MAIN_POST) is { } orchard)
            return LimitHelper.GetLimit(orchard.BedLimits, level, true);
        return configuration.GetIntConfiguration("Building.Limit.Default", 3);
    }

    private List<ProductionBuildingInfo> Production => infos.Table<ProductionBuildingInfoCollection>().ProductionBuildings;
    private List<FarmBuildingInfo> Farms => infos.Table<FarmBuildingInfoCollection>().FarmBuildings;
    private List<AnimalBuildingInfo> Animals => infos.Table<AnimalBuildingInfoCollection>().AnimalBuildings;

    private int FindUnlockLevel(int item) => UnlockLevelOf(item, infos.GetRecipe(item), TreeOf(item)?.Tree,
        infos.Table<ClaimableBuildingInfoCollection>(), infos.Table<FurnaceBuildingInfoCollection>());

    /// <summary>Of a furnace only the prizes count here: what it adds now and then has a level, but no maker.</summary>
    private GoodsMaker FindMaker(int item)
    {
        if (Production.Find(info => Makes(info.Recipes, item)) is { } workshop) return new(MapItemType.ProductionBuilding, workshop.Type);
        if (Farms.Find(info => Makes(info.Recipes, item)) is { } farm) return new(MapItemType.FarmBuilding, farm.Type);
        if (Animals.Find(info => Makes(info.Recipes, item)) is { } animals) return new(MapItemType.AnimalBuilding, animals.Type);
        if (TreeOf(item) is { } tree) return new(MapItemType.TreeFarmBed, tree.Bed.Type);
        if (infos.Table<ClaimableBuildingInfoCollection>().ClaimableBuildings.Find(info => info.BaseRewards.HasGoods(item)) is { } giver)
            return new(MapItemType.ClaimableBuilding, giver.Type);
        return infos.Table<FurnaceBuildingInfoCollection>().FurnaceBuildings.Find(info =>
            info.Prizes.Exists(prize => IsPrizeWith(prize.Type, item))) is { } furnace
            ? new(MapItemType.FurnaceBuilding, furnace.Type)
            : GoodsMaker.None;
    }

    private (TreeFarmBedInfo Bed, RanchItemInfo Tree)? TreeOf(int item) => infos.FindTreeOf(ranchItems, item);

    private bool IsPrizeWith(string prize, int item) =>
        infos.Table<FurnacePrizeInfoCollection>().Find(prize) is { } info && info.BaseRewards.HasGoods(item);

    private static bool Makes(IEnumerable<RecipeBase> recipes, int item) => recipes.Any(recipe => recipe.Product == item);
}
