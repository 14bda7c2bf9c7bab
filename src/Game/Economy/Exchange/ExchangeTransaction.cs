using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange.Handlers;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>A list of exchanges that is applied as a whole. It remembers the holdings as they were, to put exactly those back.</summary>
internal sealed class ExchangeTransaction(IReadOnlyDictionary<int, BaseExchangeHandler> handlers, int reasonId, int reasonItemId)
{
    private readonly Dictionary<ExchangeTypeTuple, int> _holdings = [];

    public void Apply(IReadOnlyList<ExchangeData> exchanges, IReadOnlyDictionary<string, object?>? extra)
    {
        // A started buff can't be taken back, so buffs start when everything else has worked.
        // And what is taken and given of one thing is one change: the player needn't hold in between what they get anyway.
        foreach (var exchange in ExchangeDataCombiner.GetCombinedListForSameExchanges(exchanges)
            .OrderBy(exchange => exchange.Type == ExchangeType.Buff))
        {
            if (exchange.Value == 0) continue;
            var handler = handlers[exchange.Type];
            _holdings.TryAdd(exchange.GetTuple(), handler.GetHolding(exchange.SubType));
            handler.Process(exchange, reasonId, reasonItemId, extra);
        }
    }

    public void RollBack()
    {
        foreach (var (item, holding) in _holdings)
        {
            try
            {
                handlers[item.Type].Rollback(item.SubType, holding, reasonId, reasonItemId);
            }
            catch (Exception e)
            {
                LogManager.sendLogErrorEvent(
                    "Cannot rollback exchange. Check Details!", LogPriority.HIGH, nameof(ExchangeManager),
                    nameof(ExchangeManager.ProcessAtomic),
                    new Dictionary<string, object?> { ["type"] = item.Type, ["subType"] = item.SubType }.AppendExceptionExtra(e));
            }
        }
    }
}
