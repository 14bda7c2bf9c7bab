using BrindleCove.Framework.Data;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>Whoever can't pay a price in gems is shown where there are more.</summary>
public sealed class GemPurse
{
    [Inject] private readonly GemSpendHandler _gemSpendHandler = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;

    /// <returns>What is to be taken; none if there are too few gems, and the bank opens.</returns>
    public ExchangeData? Ask(int price, BankPopupShowSource source)
    {
        if (_gemSpendHandler.IsBalanceSufficient(price)) return new(ExchangeType.Score, ScoreType.Gem, -price);
        _bankPopupOpener.Open(source, ScoreType.Gem);
        return null;
    }
}
