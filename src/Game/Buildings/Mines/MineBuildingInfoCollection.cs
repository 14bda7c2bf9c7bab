/*
 * Describes mines as nested content: a mine has tools, a tool has slots, and a slot has weighted
 * groups of rewards. GetRewards on each level flattens what lies beneath it, so its result lists
 * possibilities, with repeats and without their weights; the drawing itself is done in
 * MineManager.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Mines;

/// <summary>Mines, and what each tool finds there.</summary>
[BuildingTable(MINE_INFO_COLLECTION_PATH, Kind = MapItemType.MineBuilding, SearchPlace = 11)]
public sealed class MineBuildingInfoCollection : InfoTable<MineBuildingInfo>
{
    public const string MINE_INFO_COLLECTION_PATH = "MineBuildings";

    public List<MineBuildingInfo> MineBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, MineBuildingInfo> MineBuildingInfosByType => InfosByType;
    protected override List<MineBuildingInfo> Infos => MineBuildings;
}

public sealed class MineBuildingInfo : RestorableBuildingInfo
{
    public List<MineEquipmentInfo> MineEquipmentInfos { get; set; } = [];

    /// <summary>Everything that can ever be found here.</summary>
    public List<ExchangeData> GetRewards() => [.. MineEquipmentInfos.SelectMany(equipment => equipment.GetRewards())];
}

public sealed class MineEquipmentInfo
{
    /// <summary>The resource item.</summary>
    public int Type { get; set; }
    /// <summary>
    /// The player's level must be at least this: with 5, level 5 is enough.
    /// </summary>
    public int UnlockLevel { get; set; }
    /// <summary>
    /// Their order matters, since the index of a slot becomes the Order of its find.
    /// </summary>
    public List<MineEquipmentSlot> MineEquipmentSlots { get; set; } = [];

    public List<ExchangeData> GetRewards() => [.. MineEquipmentSlots.SelectMany(slot => slot.GetRewards())];
}

/// <summary>One find; one of its rewards is drawn.</summary>
public sealed class MineEquipmentSlot
{
    /// <summary>
    /// One group is drawn by weight and its rewards together make up the find. A group without
    /// rewards yields no find.
    /// </summary>
    public List<PercentageRandomRewards> RandomRewards { get; set; } = [];

    public List<ExchangeData> GetRewards() => [.. RandomRewards.SelectMany(group => group.Rewards)];
}
