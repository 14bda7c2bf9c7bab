using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>A feature has given or taken these.</summary>
/// <param name="ExchangeDatas">What changed hands.</param>
/// <param name="ExchangeTransactionInfos">What the feature says about it: see <see cref="SpendGainInfoConstants"/>.</param>
public sealed record ExchangeTransactionSignal(
    IReadOnlyList<ExchangeData> ExchangeDatas, IReadOnlyDictionary<string, object?>? ExchangeTransactionInfos);

/// <summary>The player receives a buff: its sub-type names it, its value is how many seconds it lasts.</summary>
public sealed record ExchangeBuffAddedSignal(ExchangeData ExchangeData);
