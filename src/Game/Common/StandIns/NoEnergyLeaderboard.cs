using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>Nothing is gained by clearing but what lies there.</summary>
public sealed class NoEnergyLeaderboard : StandIn<IEnergyLeaderboardManager>, IEnergyLeaderboardManager
{
    public bool CanGainToken(MapItemType mapItemType) => false;
    public int GetTokenCountToGive(MapItemType mapItemType, int spendEnergy) => 0;
}
