using System.Text.Json.Serialization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>Ports whose ships take barrels away.</summary>
[BuildingTable(CARGOPORT_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.CargoPortBuilding, SearchPlace = 8)]
public sealed class CargoPortBuildingInfoCollection : InfoTable<CargoPortBuildingInfo>
{
    public const string CARGOPORT_BUILDING_INFO_COLLECTION_PATH = "CargoPortBuildings";

    public List<CargoPortBuildingInfo> CargoPortBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, CargoPortBuildingInfo> CargoPortBuildingInfosByType => InfosByType;
    protected override List<CargoPortBuildingInfo> Infos => CargoPortBuildings;

    public override void OnAfterDeserialize()
    {
        base.OnAfterDeserialize();
        SetAllOrderRewardPoolsAndRewards("");
    }

    /// <summary>Lets a group of rewards count. The first one does if there is no such group.</summary>
    public void SetAllOrderRewardPoolsAndRewards(string groupKey)
    {
        foreach (var info in CargoPortBuildings) info.SetOrderRewardPoolsAndRewards(groupKey);
    }
}

public sealed class CargoPortBuildingInfo : RestorableBuildingInfo
{
    public List<CargoOrderPoolGroup> CargoOrderPoolGroups { get; set; } = [];
    public List<CargoPortOrderRewardPoolGroup> OrderRewardPoolsByLevelGroups { get; set; } = [];
    public List<CargoPortVehicleSlotInfo> SlotInfos { get; set; } = [];

    /// <summary>Those of the group that counts.</summary>
    [JsonIgnore] public IReadOnlyList<CargoPortOrderRewardPool> ActiveOrderRewardPoolsByLevel { get; private set; } = [];

    /// <summary>Every resource item that they may give, each at some level.</summary>
    [JsonIgnore] public HashSet<int> AllRewards { get; } = [];

    /// <summary>Of the group with this key, or of the first one if there is no such group.</summary>
    public IEnumerable<CargoPortOrderItemPool> GetOrderPoolByLevel(string groupKey, int level) =>
        CargoOrderPoolGroups.Choose(groupKey)?.OrderItemPools.Where(pool => pool.CountsAt(level)) ?? [];

    /// <summary>None: an older save may know more berths.</summary>
    public CargoPortVehicleSlotInfo? GetSlotInfo(int slotId) => SlotInfos.FindLast(slot => slot.SlotId == slotId);

    public bool IsResourceItemInRewardPool(int item) => AllRewards.Contains(item);

    public CargoPortOrderRewardPool? GetRewardPoolByLevel(int level) =>
        ActiveOrderRewardPoolsByLevel.FirstOrDefault(pool => pool.CountsAt(level));

    /// <summary>What a barrel brings. None if content offers nothing.</summary>
    /// <param name="level">The player's.</param>
    /// <param name="exceptions">What would be of no use; each is left out once.</param>
    public ExchangeData? GetRandomResourceItemReward(int level, IEnumerable<int> exceptions)
    {
        if (ActiveOrderRewardPoolsByLevel.Count == 0) return null;
        var pool = GetRewardPoolByLevel(level) ?? ActiveOrderRewardPoolsByLevel[Chance.Play.Next(0, ActiveOrderRewardPoolsByLevel.Count)];
        var items = pool.RewardItems.ToList();
        foreach (var exception in exceptions)
            if (items.FindIndex(item => item.RewardItem.SubType == exception) is >= 0 and var index) items.RemoveAt(index);
        return items.Sum(item => item.Probability) > 0 ? items.GetWeightedRandom()?.RewardItem.Clone() : null;
    }

    internal void SetOrderRewardPoolsAndRewards(string groupKey)
    {
        ActiveOrderRewardPoolsByLevel = OrderRewardPoolsByLevelGroups.Choose(groupKey)?.OrderRewardPoolsByLevel ?? [];
        AllRewards.Clear();
        AllRewards.UnionWith(
            from pool in ActiveOrderRewardPoolsByLevel
            from item in pool.RewardItems
            where item.RewardItem.Type == ExchangeType.ResourceItem
            select item.RewardItem.SubType);
    }
}

public sealed class CargoOrderPoolGroup : IContentGroup
{
    public string GroupKey { get; set; } = "";
    public List<CargoPortOrderItemPool> OrderItemPools { get; set; } = [];
}

/// <summary>Goods that a barrel may ask for: K * levels^A pieces, where the level that opens them counts as 1.</summary>
public sealed class CargoPortOrderItemPool : IForLevels
{
    public List<int> ResourceItems { get; set; } = [];
    public float K_min { get; set; }
    public float K_max { get; set; }
    public float A_min { get; set; }
    public float A_max { get; set; }
    public int BaseCoinRatio { get; set; }
    public int CoinRatioMargin { get; set; }
    public int BaseXpRatio { get; set; }
    public int XpRatioMargin { get; set; }
    public int MinLevel { get; set; }
    public int MaxLevel { get; set; }
}

public sealed class CargoPortOrderRewardPoolGroup : IContentGroup
{
    public string GroupKey { get; set; } = "";
    public List<CargoPortOrderRewardPool> OrderRewardPoolsByLevel { get; set; } = [];
}

public sealed class CargoPortOrderRewardPool : IForLevels
{
    public int MinLevel { get; set; }
    public int MaxLevel { get; set; }
    public List<CargoPortRewardItem> RewardItems { get; set; } = [];
}

public sealed class CargoPortRewardItem : IWeighted
{
    public int Probability { get; set; }
    public ExchangeData RewardItem { get; set; } = new();

    public int GetWeight() => Probability;
}

/// <summary>A berth, and the ship that lies there.</summary>
public sealed class CargoPortVehicleSlotInfo
{
    public int SlotId { get; set; }
    public int Level { get; set; }
    public int Price { get; set; }
    public string VehicleType { get; set; } = "";
}
