using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>What is in the way of an upgrade: its button says so, or leads to what is missing.</summary>
public sealed class UpgradeObstacles
{
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IMissingItemsPopUpWrapper _missingItemsPopUpWrapper = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;

    /// <summary>Gives the button its colour and its click. Call it again when the player has got or spent something.</summary>
    public void SetUp(PartialProgressUpgradeButtonController button, UpgradeDeed deed)
    {
        button.SetButtonEnabled(deed.IsAllowed() && _partialProgressManager.IsWithinReach(deed.Progress),
            lacksAny: !_partialProgressManager.IsModelCompletable(deed.Progress));
        button.SetButtonClick(() => Press(deed));
    }

    /// <summary>What a click on the button does.</summary>
    public void Press(UpgradeDeed deed)
    {
        var missing = _partialProgressManager.GetRemainingRequirements(deed.Progress);
        var money = missing.Find(exchange => exchange.Type == ExchangeType.Score);
        if (!deed.IsAllowed()) deed.TellWhy();
        else if (money != null && !_coinShortage.MustEarn(money) && !_partialProgressManager.IsWithinReach(deed.Progress))
            _bankPopupOpener.Open(deed.BankSource, money.SubType);
        else if (missing.Count > 0)
            _missingItemsPopUpWrapper.Show(new(
                deed.MissingItems.InfoKey, _partialProgressManager.GetIncompleteRequirements(deed.Progress), deed.MissingItems.Reason,
                () => Press(deed)));
        else deed.Complete();
    }
}
