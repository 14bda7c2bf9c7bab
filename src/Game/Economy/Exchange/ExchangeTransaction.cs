using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange.Commits;
using BrindleCove.Game.Economy.Exchange.Handlers;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>A list of exchanges that is applied as a whole. It remembers the holdings as they were, to put exactly those back.</summary>
internal sealed class ExchangeTransaction(IReadOnlyDictionary<int, BaseExchangeHandler> handlers, int reasonId, int reasonItemId)
{
    private readonly List<(ExchangeData Exchange, int Holding)> _applied = []; // each thing once

    public void Apply(IReadOnlyList<ExchangeData> exchanges, IReadOnlyDictionary<string, object?>? extra)
    {
        // A started buff can't be taken back, so buffs start when everything else has worked.
        // And what is taken and given of one thing is one change: the player needn't hold in between what they get anyway.
        foreach (var exchange in ExchangeDataCombiner.GetCombinedListForSameExchanges(exchanges)
            .OrderBy(exchange => exchange.Type == ExchangeType.Buff))
            if (exchange.Value != 0) ProcessHandler(exchange, extra);
    }

    public void RollBack()
    {
        foreach (var (exchange, holding) in _applied) RollbackHandler(exchange, holding);
    }

    private void ProcessHandler(ExchangeData exchange, IReadOnlyDictionary<string, object?>? extra)
    {
        var handler = handlers[exchange.Type];
        _applied.Add((exchange, handler.GetHolding(exchange.SubType)));
        handler.Process(exchange, reasonId, reasonItemId, extra);
    }

    private void RollbackHandler(ExchangeData exchange, int holding)
    {
        try
        {
            handlers[exchange.Type].Rollback(exchange.SubType, holding, reasonId, reasonItemId);
        }
        catch (Exception e)
        {
            var left = new ExchangeCommit { Exchange = exchange, ReasonId = reasonId, ReasonItemId = reasonItemId };
            LogManager.sendLogErrorEvent(
                "Cannot rollback exchange. Check Details!", LogPriority.HIGH, nameof(ExchangeManager),
                nameof(ExchangeManager.ProcessAtomic), left.GetLogExtra(CommitState.Error).AppendExceptionExtra(e));
        }
    }
}
