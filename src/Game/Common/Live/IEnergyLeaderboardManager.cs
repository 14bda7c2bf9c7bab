using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Live;

/// <summary>The contest of who clears most.</summary>
public interface IEnergyLeaderboardManager : INeededForPlay
{
    bool CanGainToken(MapItemType mapItemType);

    /// <summary>0 when there is nothing to gain.</summary>
    int GetTokenCountToGive(MapItemType mapItemType, int spendEnergy);

    /// <summary>The points themselves; empty when there are none to gain.</summary>
    IEnumerable<ExchangeData> GetTokens(MapItemType mapItemType, int spendEnergy) =>
        CanGainToken(mapItemType) && GetTokenCountToGive(mapItemType, spendEnergy) is var count and not 0
            ? [new(ExchangeType.Score, ScoreType.EnergyLeaderboardScore, count)] : [];
}
