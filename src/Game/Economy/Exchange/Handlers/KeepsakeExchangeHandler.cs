using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

/// <summary>What a player earned for good: no exchange takes it away again.</summary>
public abstract class KeepsakeExchangeHandler : InventoryExchangeHandler
{
    /// <summary>What the log calls the things.</summary>
    protected abstract string PluralName { get; }

    public override bool IsValid(ExchangeData exchange, int reasonId, int reasonItemId)
    {
        if (exchange.Value >= 0) return base.IsValid(exchange, reasonId, reasonItemId);
        LogManager.sendLogErrorEvent(
            $"Negative values are not supported for {PluralName}! {exchange.ExchangeToString()} will not be added to inventory. " +
            $"ReasonId: {reasonId}, ReasonItemId:{reasonItemId}",
            LogPriority.HIGH);
        return false;
    }
}
