using System.Text.Json.Serialization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Claimables;

/// <summary>Buildings that give something from time to time.</summary>
[BuildingTable(CLAIMABLE_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.ClaimableBuilding, SearchPlace = 10)]
public sealed class ClaimableBuildingInfoCollection : InfoTable<ClaimableBuildingInfo>
{
    public const string CLAIMABLE_BUILDING_INFO_COLLECTION_PATH = "ClaimableBuildings";

    public List<ClaimableBuildingInfo> ClaimableBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, ClaimableBuildingInfo> ClaimableBuildingInfosByType => InfosByType;
    protected override List<ClaimableBuildingInfo> Infos => ClaimableBuildings;

    public override void OnAfterDeserialize()
    {
        foreach (var info in ClaimableBuildings)
            foreach (var booster in info.BoosterInfos) info.BoosterInfosById[booster.Id] = booster;
        base.OnAfterDeserialize();
    }
}

public sealed class ClaimableBuildingInfo : RestorableBuildingInfo
{
    /// <summary>Seconds from one time to the next.</summary>
    public int CooldownTime { get; set; }

    /// <summary>
    /// How many times it gives. 0: without end, but only once if it is <see cref="Reusable"/> or <see cref="RemoveAfterCompletion"/>.
    /// </summary>
    public int ClaimLimit { get; set; }
    public bool SkippableWithGem { get; set; }

    /// <summary>At its end it is a ruin again.</summary>
    public bool Reusable { get; set; }

    /// <summary>At its end it leaves the map, if it is a crossing there. Any other building stays and gives nothing more.</summary>
    public bool RemoveAfterCompletion { get; set; }

    /// <summary>What the player gives for it, if anything.</summary>
    public ExchangeData Requirement { get; set; } = new();
    public List<int> RequiredQuests { get; set; } = [];
    public List<ExchangeData> BaseRewards { get; set; } = [];

    /// <summary>One at most.</summary>
    public List<BoosterInfo> BoosterInfos { get; set; } = [];
    [JsonIgnore] public Dictionary<int, BoosterInfo> BoosterInfosById { get; } = [];

    /// <summary>All that it may give, boosted or not.</summary>
    [JsonIgnore]
    public IEnumerable<ExchangeData> PossibleRewards =>
        BaseRewards.Concat(BoosterInfos.SelectMany(booster => booster.BoostedRewards));
}

/// <summary>Better rewards for a while.</summary>
public sealed class BoosterInfo
{
    public int Id { get; set; }
    public ExchangeData BoosterRequirement { get; set; } = new();

    /// <summary>How many times it lasts.</summary>
    public int BoostAmount { get; set; }
    public List<ExchangeData> BoostedRewards { get; set; } = [];
}
