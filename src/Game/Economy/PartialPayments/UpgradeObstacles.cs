using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>What is in the way of an upgrade: its rows and its button say so, or lead to what is missing.</summary>
public sealed class UpgradeObstacles
{
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IMissingItemsPopUpWrapper _missingItemsPopUpWrapper = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;

    /// <summary>
    /// Shows on the rows and on the button how far the player is, and gives the button its click. Call it again when they have got or
    /// spent something.
    /// </summary>
    /// <param name="button">It completes the upgrade.</param>
    /// <param name="text">What it says; the price stands behind that.</param>
    /// <param name="requirements">What the upgrade costs, or only the money: that stands on the button.</param>
    /// <param name="rows">One for each kind of goods. Money may have one, too.</param>
    /// <param name="deed">The upgrade.</param>
    public void SetUp(
        PartialProgressUpgradeButtonController button, string text, IReadOnlyList<ExchangeData> requirements,
        IReadOnlyList<PartialProgressRequiredItem> rows, UpgradeDeed deed)
    {
        var (isAllowed, hasAll) = (deed.IsAllowed(), _partialProgressManager.IsModelCompletable(deed.Progress));
        foreach (var row in rows)
        {
            row.TellObstacle = isAllowed ? null : deed.TellWhy;
            row.IsGivenWithAll = isAllowed && hasAll;
            row.Refresh();
        }

        InitializeButtonCostText(button, text, requirements);
        button.SetButtonEnabled(isAllowed && _partialProgressManager.IsWithinReach(deed.Progress), lacksAny: !hasAll);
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

    private static void InitializeButtonCostText(
        PartialProgressUpgradeButtonController button, string text, IReadOnlyList<ExchangeData> requirements)
    {
        if (requirements.FirstOrDefault(requirement => requirement.Type == ExchangeType.Score) is { } price)
            button.ShowScoreAmount(price, text);
        else button.ShowTextOnly(text);
    }
}
