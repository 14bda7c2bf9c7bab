using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>A reason why the player may not receive something now, such as a full storage.</summary>
public interface IExchangeCommitChecker : IService
{
    /// <param name="exchanges">What would be given.</param>
    /// <param name="source">Where it comes from.</param>
    /// <param name="notifyFailedListeners">Tells the player if it isn't possible.</param>
    bool CanCommitExchanges(IReadOnlyList<ExchangeData> exchanges, ExchangeSource source, bool notifyFailedListeners);
}

public abstract class ExchangeCommitChecker : Service, IExchangeCommitChecker
{
    public virtual bool CanCommitExchanges(IReadOnlyList<ExchangeData> exchanges, ExchangeSource source, bool notifyFailedListeners)
    {
        if (CanCommitExchangesInternal(exchanges, source)) return true;
        if (notifyFailedListeners) NotifyCommitFailedListeners();
        return false;
    }

    protected abstract bool CanCommitExchangesInternal(IReadOnlyList<ExchangeData> exchanges, ExchangeSource source);

    protected abstract void NotifyCommitFailedListeners();
}
