using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

/// <summary>Passes buffs on to whoever starts them; nothing of them is held.</summary>
public sealed class BuffExchangeHandler : BaseExchangeHandler
{
    [Inject] private readonly SignalBus _signalBus = null!;

    public override int Type => ExchangeType.Buff;

    // What is owed from an earlier run would be lost before the island is there.
    public override bool IsReady() => _signalBus.IsHeard<ExchangeBuffAddedSignal>();

    public override bool IsValid(ExchangeData exchange, int reasonId, int reasonItemId) => true;

    public override int GetValue(int subType) => 0;

    public override int SetValue(ExchangeData exchange, int reasonId, int reasonItemId)
    {
        _signalBus.Fire(new ExchangeBuffAddedSignal(exchange));
        return exchange.Value;
    }

    /// <summary>A started buff can't be taken back; the exchange manager therefore starts buffs last.</summary>
    public override void Restore(int subType, int holding) { }

    public override int GetDiffType(int subType) => subType;
}
