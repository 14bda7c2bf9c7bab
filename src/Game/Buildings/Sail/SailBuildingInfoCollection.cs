using System.Text.Json.Serialization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>Ships and what it takes to go further with them.</summary>
[BuildingTable(SAIL_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.SailBuilding, SearchPlace = 13)]
public sealed class SailBuildingInfoCollection : InfoTable<SailBuildingInfo>
{
    public const string SAIL_BUILDING_INFO_COLLECTION_PATH = "SailBuildings";

    public List<SailBuildingInfo> SailBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, SailBuildingInfo> SailBuildingInfosByType => InfosByType;
    protected override List<SailBuildingInfo> Infos => SailBuildings;

    public override void OnAfterDeserialize()
    {
        base.OnAfterDeserialize();
        SetAllUpgradeRequirements("");
    }

    /// <summary>Lets a group of prices count. The first one does if there is no such group.</summary>
    public void SetAllUpgradeRequirements(string groupKey)
    {
        foreach (var info in SailBuildings) info.SetUpgradeRequirements(groupKey);
    }
}

public sealed class SailBuildingInfo : LevelUnlockableBuildingInfo
{
    public List<SailUpgradeRequirementsGroup> UpgradeRequirementGroups { get; set; } = [];

    /// <summary>Those of the group that counts, one for each stage.</summary>
    [JsonIgnore] public IReadOnlyList<SailUpgradeRequirement> ActiveUpgradeRequirements { get; private set; } = [];

    internal void SetUpgradeRequirements(string groupKey) =>
        ActiveUpgradeRequirements = UpgradeRequirementGroups.Choose(groupKey)?.UpgradeRequirements ?? [];
}

public sealed class SailUpgradeRequirementsGroup : IContentGroup
{
    public string GroupKey { get; set; } = "";
    public List<SailUpgradeRequirement> UpgradeRequirements { get; set; } = [];
}

public sealed class SailUpgradeRequirement
{
    /// <summary>The island that this stage reaches.</summary>
    public string RequiredMapIndex { get; set; } = "";
    public List<ExchangeData> Ingredients { get; set; } = [];
    public SailUpgradeRewards Rewards { get; set; } = new();
}

public sealed class SailUpgradeRewards
{
    public List<ExchangeData> ExchangeRewards { get; set; } = [];
}
