using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>No race: orders pay what they pay.</summary>
public sealed class NoTradeRace : StandIn<ITradeRaceRewards>, ITradeRaceRewards
{
    public void AddTokenToOrderRewards(List<ExchangeData> rewards) { }
}
