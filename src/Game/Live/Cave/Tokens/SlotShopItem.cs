/*
 * Sells one pack of tokens for gems. Init reads the pack's amount and price, fills in the card and
 * hands PurchaseItem to the button; a purchase asks the purse, books the exchange, logs it and
 * starts the tweens. Init must run after the template has set the parts and before any purchase,
 * since PurchaseItem relies on the order and amount stored there.
 */
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Live.Cave.Tokens;

/// <summary>Tokens for gems.</summary>
public sealed class SlotShopItem : Component
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly ConfigurationManager _configManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;

    private int _order; // these are set by Init
    private int _value;
    private string _popupReason = "";

    public Label SlotText { get; set; } = null!; // these are set by the template
    public IReadOnlyList<RectTransform> Images { get; set; } = [];
    public GemButton PurchaseButton { get; set; } = null!;

    /// <param name="order">From 1.</param>
    /// <param name="popupReason">For the log: where it stands.</param>
    public void Init(int order, string popupReason)
    {
        (_order, _popupReason) = (order, popupReason);
        (_value, var price) = GemPack.Read(_configManager, "SlotShopPopup.Pack", order);
        SlotText.Text = _value.ToString(CultureInfo.InvariantCulture);
        // Order counts from 1 and the list from 0: order 2 shows Images[1] and hides the rest.
        for (var i = 0; i < Images.Count; i++) Images[i].Object.SetActive(i == order - 1);
        PurchaseButton.Goods = [new(ExchangeType.Score, ScoreType.SlotToken, _value)];
        PurchaseButton.Init(price, PurchaseItem, GemSpendReasonType.BuySlotToken);
    }

    /// <summary>What is paid is what the button shows, whatever the wind does meanwhile.</summary>
    public void PurchaseItem()
    {
        // No price back from the purse means no purchase: nothing has been booked or logged yet.
        if (_gemPurse.Ask(PurchaseButton.Price, BankPopupShowSource.SlotShop) is not { } price) return;
        var tokens = new ExchangeData(ExchangeType.Score, ScoreType.SlotToken, _value);
        // Price and tokens go into one call, not two, so that neither is booked by a step of its
        // own. If it returns false, there is no log entry and no tween.
        if (!_exchangeManagerWrapper.ProcessAtomic([price, tokens], LogConstants.SLOT_TOKEN_BUY_FROM_SHOP, _order)) return;
        LogManager.LogAction(LogConstants.SLOT_TOKEN_BUY_FROM_SHOP, _order,
            new Dictionary<string, object?> { ["PopupReason"] = _popupReason });
        // Only shows what is already booked: the tokens start from the visible pile, the gems from
        // the button.
        _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(Images[_order - 1].Position, new(tokens));
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(PurchaseButton.Transform.Position, new(price));
    }
}
