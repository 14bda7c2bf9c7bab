using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Live;

/// <summary>The contest of who clears most.</summary>
public interface IEnergyLeaderboardManager : INeededForPlay
{
    bool CanGainToken(MapItemType mapItemType);

    /// <summary>0 when there is nothing to gain.</summary>
    int GetTokenCountToGive(MapItemType mapItemType, int spendEnergy);
}
