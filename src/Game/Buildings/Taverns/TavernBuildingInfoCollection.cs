/*
 * Holds the content of taverns: how many guests sit there, how long they open and rest, and the
 * goals of the reward bar. TavernManager looks up a row by the building's type; the list itself is
 * handed to the base class through Infos.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>Taverns and the rewards on their way.</summary>
[BuildingTable(TAVERN_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.TavernBuilding, SearchPlace = 9)]
public sealed class TavernBuildingInfoCollection : InfoTable<TavernBuildingInfo>
{
    public const string TAVERN_BUILDING_INFO_COLLECTION_PATH = "TavernBuildings";

    public List<TavernBuildingInfo> TavernBuildingInfos { get; set; } = [];
    public IReadOnlyDictionary<string, TavernBuildingInfo> TavernBuildingInfosByType => InfosByType;
    protected override List<TavernBuildingInfo> Infos => TavernBuildingInfos;
}

public sealed class TavernBuildingInfo : RestorableBuildingInfo
{
    public int SlotCount { get; set; }

    /// <summary>Seconds for which it is open.</summary>
    public int UpTime { get; set; }
    public int DownTime { get; set; }
    public List<TavernRewardTrackMilestoneInfo> RewardTrack { get; set; } = [];
}

public sealed class TavernRewardTrackMilestoneInfo
{
    /// <summary>
    /// Part of the remote key in TavernGifts: 3 reads tavern_milestone_3, so a new number loses its
    /// remote value.
    /// </summary>
    public int Id { get; set; }

    /// <summary>After so many orders.</summary>
    public int Target { get; set; }

    /// <summary>The reward pack.</summary>
    public int RewardId { get; set; }
}
