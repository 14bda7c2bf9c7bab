using BrindleCove.Framework.Data;
using BrindleCove.Game.Tournaments;

namespace BrindleCove.Game.StandIns;

/// <summary>No race: orders pay what they pay.</summary>
public sealed class NoTradeRace : StandIn<ITradeRaceRewards>, ITradeRaceRewards
{
    public void AddTokenToOrderRewards(List<ExchangeData> rewards) { }
}
