/*
 * Shows one energy pack of the shop and sells it for gems. Init reads the amount and the price for
 * its order from the configuration and fills the text, the picture and the button. The button then
 * calls PurchaseItem, which relies on the Value, order and popup that Init has kept, so Init has
 * to come first.
 */
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>Energy for gems.</summary>
public sealed class BankPopupEnergyItem : Component
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly ConfigurationManager _configManager = null!;

    private BankPopup _bankPopup = null!; // set by Init
    private int _order;

    public Label EnergyText { get; set; } = null!; // all of these are set by the template
    public IReadOnlyList<RectTransform> Images { get; set; } = [];
    public GemButton PurchaseButton { get; set; } = null!;

    /// <summary>How much energy it brings.</summary>
    public int Value { get; private set; }

    /// <param name="order">From 1.</param>
    public void Init(int order, BankPopup bankPopup)
    {
        (_order, _bankPopup) = (order, bankPopup);
        (Value, var price) = GemPack.Read(_configManager, "EnergyShopPopup.Pack", order);
        EnergyText.Text = string.Create(CultureInfo.InvariantCulture, $"+{Value}");
        // The order counts from 1, the list from 0: order 2 shows Images[1] and hides the others.
        for (var i = 0; i < Images.Count; i++) Images[i].Object.SetActive(i == order - 1);
        PurchaseButton.Goods = [new(ExchangeType.Score, ScoreType.Energy, Value)];
        PurchaseButton.Init(price, PurchaseItem, GemSpendReasonType.BuyEnergy);
    }

    public void PurchaseItem()
    {
        // Without a price in return the purchase ends here, before the exchange and the log.
        if (_gemPurse.Ask(PurchaseButton.Price, _bankPopup.Data.Source) is not { } price) return;
        // The gems go first: if that fails, no energy is committed and no tween starts.
        if (!_exchangeManagerWrapper.ProcessAtomic(price, LogConstants.ENERGY_PURCHASE_PACK, _order)) return;

        LogManager.LogAction(LogConstants.ENERGY_PURCHASE_PACK, _order,
            new Dictionary<string, object?> { ["PopupReason"] = "EnergyShopPopup" });
        var energy = _exchangeManagerWrapper.Commit(
            new ExchangeData(ExchangeType.Score, ScoreType.Energy, Value), LogConstants.ENERGY_PURCHASE_PACK, _order);
        // Starts from the picture that Init left showing, so _order must lie between 1 and the
        // number of Images.
        _tweenManager.CreateRewardTweenBetweenPositions<UIRewardTween>(
            Images[_order - 1].Position, _bankPopup.EnergyHudComponent.Transform.Position, new RewardTweenData(energy.ExchangeData),
            energy.Keep);
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(PurchaseButton.Transform.Position, new(price));
    }
}
