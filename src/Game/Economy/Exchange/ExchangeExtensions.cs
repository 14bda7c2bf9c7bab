using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

public static class ExchangeExtensions
{
    public static ExchangeTypeTuple GetTuple(this ExchangeData exchange) => new(exchange);

    public static List<ExchangeData> CloneExchangeList(this IEnumerable<ExchangeData> exchanges) => [.. exchanges.Select(e => e.Clone())];
}
