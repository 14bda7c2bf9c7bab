/*
 * Stateless helpers that test, key and copy exchanges without changing them.
 */
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

public static class ExchangeExtensions
{
    /// <summary>Nobody counts a single ornament.</summary>
    public static bool NeedsNoCount(this ExchangeData exchange) => exchange is { Type: ExchangeType.DecorationItem, Value: 1 };

    public static ExchangeTypeTuple GetTuple(this ExchangeData exchange) => new(exchange);

    /// <summary>
    /// Clones each element too, since Value can be changed in place and a copied list alone would
    /// share it.
    /// </summary>
    public static List<ExchangeData> CloneExchangeList(this IEnumerable<ExchangeData> exchanges) => [.. exchanges.Select(e => e.Clone())];

    /// <summary>
    /// Amounts don't matter: an entry with Value 0 still counts, an empty list gives false.
    /// </summary>
    public static bool HasGoods(this IEnumerable<ExchangeData> exchanges, int resourceItem) =>
        exchanges.Any(exchange => exchange.Type == ExchangeType.ResourceItem && exchange.SubType == resourceItem);
}
