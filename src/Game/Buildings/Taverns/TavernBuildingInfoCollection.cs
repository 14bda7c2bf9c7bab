using BrindleCove.Game.Buildings.Restoration;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>Taverns and the rewards on their way.</summary>
public sealed class TavernBuildingInfoCollection : ISerializationHooks
{
    public List<TavernBuildingInfo> TavernBuildingInfos { get; set; } = [];
    public Dictionary<string, TavernBuildingInfo> TavernBuildingInfosByType { get; private set; } = [];

    public void OnAfterDeserialize() => TavernBuildingInfosByType = TavernBuildingInfos.ByType();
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
    public int Id { get; set; }

    /// <summary>After so many orders.</summary>
    public int Target { get; set; }

    /// <summary>The reward pack.</summary>
    public int RewardId { get; set; }
}
