using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Common.Live;

/// <summary>While a race of traders runs, whoever fills an order also gets points for it.</summary>
public interface ITradeRaceRewards
{
    void AddTokenToOrderRewards(List<ExchangeData> rewards);
}
