using System.Globalization;
using System.Text.Json.Serialization;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>Markets, and what their customers ask for.</summary>
[BuildingTable(MERCHANT_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.MerchantBuilding, SearchPlace = 7)]
public sealed class MerchantBuildingInfoCollection : InfoTable<MerchantBuildingInfo>
{
    public const string MERCHANT_BUILDING_INFO_COLLECTION_PATH = "MerchantBuildings";

    public List<MerchantBuildingInfo> MerchantBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, MerchantBuildingInfo> MerchantBuildingInfosByType => InfosByType;
    protected override List<MerchantBuildingInfo> Infos => MerchantBuildings;
}

public sealed class MerchantBuildingInfo : RestorableBuildingInfo
{
    public List<MerchantOrderPoolGroup> MerchantOrderPoolGroups { get; set; } = [];

    /// <summary>What the chest of the market holds.</summary>
    public MerchantProgressRewardPool ProgressRewards { get; set; } = new();
    public List<OrderCountInfoPool> OrderCountInfos { get; set; } = [];

    /// <summary>Of the group with this key, or of the first one if there is no such group.</summary>
    public IEnumerable<MerchantOrderItemPool> GetRewardPoolByLevel(string groupKey, int level) =>
        MerchantOrderPoolGroups.Choose(groupKey)?.OrderItemPools.Where(pool => pool.CountsAt(level)) ?? [];

    public OrderCountInfoPool? GetOrderPoolInfoByLevel(int level) => OrderCountInfos.Find(pool => pool.CountsAt(level));

    /// <summary>The goods that the chest may hold.</summary>
    [JsonIgnore] public IReadOnlyList<int> AllRewards => ProgressRewards.ResourceItems;
    public bool IsResourceItemInRewardPool(int item) => AllRewards.Contains(item);
}

public sealed class MerchantOrderPoolGroup : IContentGroup
{
    public string GroupKey { get; set; } = "";
    public List<MerchantOrderItemPool> OrderItemPools { get; set; } = [];
}

/// <summary>Goods that one line of an order may ask for; the letters belong to the formula of the amount.</summary>
public sealed class MerchantOrderItemPool : IWeighted, IForLevels
{
    public List<int> ResourceItems { get; set; } = [];
    public List<int> ForbiddenGroupSizes { get; set; } = [];
    public float N { get; set; }
    public float T { get; set; }
    public float M { get; set; }
    public float MinCoefficient { get; set; }
    public int PoolPickWeight { get; set; }
    public int BaseCoinRatio { get; set; }
    public int CoinRatioMargin { get; set; }
    public int BaseXpRatio { get; set; }
    public int XpRatioMargin { get; set; }
    public int MinLevel { get; set; }
    public int MaxLevel { get; set; }

    public int GetWeight() => PoolPickWeight;

    /// <summary>For makers who look at it while the game runs.</summary>
    public override string ToString() =>
        "Order Pool: " + string.Concat(ResourceItems.Select(item => string.Create(CultureInfo.InvariantCulture, $"{item}, ")));

    /// <summary>The same rules for other goods.</summary>
    public MerchantOrderItemPool With(List<int> items)
    {
        var copy = (MerchantOrderItemPool)MemberwiseClone();
        copy.ResourceItems = items;
        return copy;
    }
}

public sealed class MerchantProgressRewardPool
{
    public List<int> ResourceItems { get; set; } = [];
    public float K_min { get; set; }
    public float K_max { get; set; }
    public float A_min { get; set; }
    public float A_max { get; set; }
    public float Level_K { get; set; }
    public float Level_A { get; set; }
}

/// <summary>How many lines an order has at these levels.</summary>
public sealed class OrderCountInfoPool : IForLevels
{
    public int MinLevel { get; set; }
    public int MaxLevel { get; set; }
    public List<CountInfo> Probabilities { get; set; } = [];
}

public sealed class CountInfo : IWeighted
{
    public int Weight { get; set; }
    public int Count { get; set; }

    public int GetWeight() => Weight;
}
