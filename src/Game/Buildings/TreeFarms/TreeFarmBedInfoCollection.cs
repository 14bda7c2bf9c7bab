using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>Beds in which trees grow.</summary>
[BuildingTable(TREEFARM_BED_INFO_COLLECTION_PATH, Kind = MapItemType.TreeFarmBed)]
public sealed class TreeFarmBedInfoCollection : InfoTable<TreeFarmBedInfo>
{
    public const string TREEFARM_BED_INFO_COLLECTION_PATH = "TreeFarmBeds";

    public List<TreeFarmBedInfo> TreeFarmBeds { get; set; } = [];
    public IReadOnlyDictionary<string, TreeFarmBedInfo> TreeFarmBedInfosByType => InfosByType;
    protected override List<TreeFarmBedInfo> Infos => TreeFarmBeds;
}

public sealed class TreeFarmBedInfo : LevelUnlockableBuildingInfo
{
    /// <summary>The trees that can be planted, by their level.</summary>
    public List<int> RanchItemSubTypes { get; set; } = [];

    /// <summary>For one more bed.</summary>
    public ExchangeData Cost { get; set; } = new();
}
