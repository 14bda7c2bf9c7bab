using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

public static class ExchangeDataCombiner
{
    /// <summary>
    /// A new list that names each item once, where it stood first. What adds up to nothing stays, with the amount 0.
    /// </summary>
    public static List<ExchangeData> GetCombinedListForSameExchanges(IEnumerable<ExchangeData> exchanges)
    {
        var combined = new List<ExchangeData>();
        foreach (var exchange in exchanges)
        {
            var known = combined.Find(exchange.GetTuple().IsSameType);
            if (known == null) combined.Add(exchange.Clone());
            else known.Value += exchange.Value;
        }
        return combined;
    }
}
