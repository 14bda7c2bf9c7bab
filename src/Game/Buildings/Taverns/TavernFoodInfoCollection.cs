/*
 * Holds the dishes and what goes into their pots. After loading, each recipe is sorted once, so
 * that later readers find the firewood in front.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>What taverns cook.</summary>
[BuildingTable(TAVERN_FOODS_INFO_COLLECTION_PATH)]
public sealed class TavernFoodInfoCollection : InfoTable<TavernFoodInfo>
{
    public const string TAVERN_FOODS_INFO_COLLECTION_PATH = "TavernFoods";

    public const int FIRE_RESOURCE_TYPE = GoodsIds.Firewood;

    public List<TavernFoodInfo> TavernFoodInfos { get; set; } = [];
    public IReadOnlyDictionary<string, TavernFoodInfo> TavernFoodInfosByType => InfosByType;
    protected override List<TavernFoodInfo> Infos => TavernFoodInfos;

    public override void OnAfterDeserialize()
    {
        // The key is false for firewood, and false comes before true. The sorting is stable: corn,
        // firewood, milk becomes firewood, corn, milk.
        foreach (var food in TavernFoodInfos) food.BaseRecipe = [.. food.BaseRecipe.OrderBy(ingredient => !IsFire(ingredient))];
        base.OnAfterDeserialize();
    }

    /// <summary>
    /// Both must fit, as the same number under another type means something else.
    /// </summary>
    public static bool IsFire(ExchangeData ingredient) => ingredient is { Type: ExchangeType.ResourceItem, SubType: FIRE_RESOURCE_TYPE };
}

public sealed class TavernFoodInfo : ITypedInfo
{
    public int Id { get; set; }

    /// <summary>The name of its picture, too.</summary>
    public string Type { get; set; } = "";
    public string TranslationKey { get; set; } = "";

    /// <summary>The fire comes first.</summary>
    public List<ExchangeData> BaseRecipe { get; set; } = [];
}
