/*
 * Sells one pack of table energy for gems. Init reads the pack's amount and price from the
 * configuration and sets up the button, which calls PurchaseItem. That takes the gems first, then
 * books the energy, starts the tweens and closes the shop.
 */
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Merge.Popup;

/// <summary>Some of the table's energy for gems.</summary>
public sealed class MergeShopItem : Component
{
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private MergeShopPopup _popup = null!; // set by Init
    /// <summary>
    /// Amount and pack number are kept from Init, so that PurchaseItem books what the card shows.
    /// </summary>
    private int _value;
    private int _order;

    public Label MergeText { get; set; } = null!; // all of these are set by the template
    public Transform Pile { get; set; } = null!;
    public GemButton PurchaseButton { get; set; } = null!;

    /// <param name="order">Which pack, from 1.</param>
    /// <param name="popup">Closes when it is bought.</param>
    public void Init(int order, MergeShopPopup popup)
    {
        (_popup, _order) = (popup, order);
        (_value, var price) = GemPack.Read(_configurationManager, "MergeShopPopup.Pack", order);
        MergeText.Text = _value.ToString(CultureInfo.InvariantCulture);
        PurchaseButton.Goods = [new(ExchangeType.Score, ScoreType.MergeEnergy, _value)];
        PurchaseButton.Init(price, PurchaseItem, GemSpendReasonType.BuyMergeEnergy);
    }

    private void PurchaseItem()
    {
        // No gems to spend come back as null, and the purchase ends with nothing booked.
        if (_gemPurse.Ask(PurchaseButton.Price, BankPopupShowSource.MergeShop) is not { } gems) return;
        // The energy is booked further down, so a payment that fails must leave here, or the pack
        // would be free.
        if (!_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.MERGE_SHOP_ENERGY_BUY, _order)) return;
        LogManager.LogAction(LogConstants.MERGE_SHOP_ENERGY_BUY, _order,
            new Dictionary<string, object?> { ["PopupReason"] = nameof(MergeShopPopup) });
        var energy = _exchangeManagerWrapper.Commit(
            new ExchangeData(ExchangeType.Score, ScoreType.MergeEnergy, _value), LogConstants.MERGE_SHOP_ENERGY_BUY, _order);
        // The tweens start at the pile and the button, so their positions are read before the
        // popup is hidden.
        _flyingRewards.FlyAndSave([energy], Pile.Position);
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(PurchaseButton.Transform.Position, new(gems));
        _popup.PopupManager.Hide(_popup);
    }
}
