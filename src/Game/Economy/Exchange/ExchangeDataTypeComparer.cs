using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>Exchanges of the same item are equal, whatever the amounts.</summary>
public sealed class ExchangeDataTypeComparer : IEqualityComparer<ExchangeData>
{
    public bool Equals(ExchangeData? x, ExchangeData? y) =>
        ReferenceEquals(x, y) || (x != null && y != null && x.Type == y.Type && x.SubType == y.SubType);

    public int GetHashCode(ExchangeData exchange) => HashCode.Combine(exchange.Type, exchange.SubType);
}
