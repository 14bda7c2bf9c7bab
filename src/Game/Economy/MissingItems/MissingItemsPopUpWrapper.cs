/*
 * Sorts what a deed costs by whether gems can buy it, keeps of both groups only what the player is
 * short of, and picks the answer from that. If something for sale is short, the purchase window
 * opens; if not, the player is shown the way to coins or just a tooltip.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.MissingItems;

/// <inheritdoc cref="IMissingItemsPopUpWrapper"/>
public sealed class MissingItemsPopUpWrapper : Component, IMissingItemsPopUpWrapper
{
    private const string NotForSale = "hint.collect.missing.resources";
    private const string NotFound = "hint.collect.missing.find";

    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;

    public void Show(BuyMissingItemsPopupData data)
    {
        // A lookup gives an empty sequence for a key it lacks, so both groups can be read even if
        // one has no items.
        var forSale = data.RequiredItems.ToLookup(item => _resourceItemManager.IsItemBuyableWithGem(item.Type, item.SubType));
        var notForSale = _requiredAmountChecker.GetInsufficientRequirements([.. forSale[false]]);
        var insufficient = _requiredAmountChecker.GetInsufficientRequirements([.. forSale[true]]);
        if (insufficient.Count == 0)
        {
            // Exactly one entry may be short here, and it must be coins; coins and wood together
            // get the tooltip. The whole price is passed, since ShowWay subtracts what is held.
            if (notForSale is [var only] && _coinShortage.MustEarn(only)) _coinShortage.ShowWay(only.Value);
            else ShowTooltip();
            return;
        }

        // The caller's data is init-only, so a new one is made with the narrowed lists.
        // IsSourceActive must be carried over, or its default would always say yes.
        _popupManager.Show(new BuyMissingItemsPopupData(
            data.InfoTranslationKey, insufficient, data.ReasonId, data.ReasonItemId, data.Extra, data.OnComplete)
        {
            NotForSale = notForSale,
            IsSourceActive = data.IsSourceActive,
        });
    }

    /// <summary>
    /// What the player holds in full doesn't count, even if gems can't buy it.
    /// </summary>
    public bool CanBuyRest(IReadOnlyList<ExchangeData> requirements) =>
        _resourceItemManager.IsAllItemsGemPurchasable(_requiredAmountChecker.GetInsufficientRequirements(requirements));

    public void ShowTooltip() => _tooltip.AnimateShow(_gemOffers.AreOn ? NotForSale : NotFound);
}
