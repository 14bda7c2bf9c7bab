/*
 * Sells one kind of dynamite for gems, or lets the player use what is already owned. Init takes
 * the kind, the contents and the price from the place in the order, and Refresh shows either the
 * buy or the use button, depending on the stock. PurchaseItem asks the purse, exchanges gems for
 * dynamite and then starts the flying pictures. It doesn't touch the buttons itself: they follow
 * the inventory signal for which Init listens.
 */
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>Dynamite for gems; who has some uses that up first.</summary>
public sealed class BankPopupDynamiteItem : Component
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IPowerUpManager _powerUpManager = null!;
    [Inject] private readonly ConfigurationManager _configManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private BankPopup _bankPopup = null!; // set by Init
    /// <summary>
    /// How many pieces one purchase brings, not how many the player has; Init reads it from the
    /// configuration and falls back on 1.
    /// </summary>
    private int _value;
    private int _logConstant;
    private int _powerUpType;

    public IReadOnlyList<Image> Images { get; set; } = []; // all of these are set by the template
    public Label AmountText { get; set; } = null!;
    public Label AreaText { get; set; } = null!;
    public GemButton PurchaseButton { get; set; } = null!;
    public VelButton UseButton { get; set; } = null!;

    private int Owned => _inventoryManager.GetValue(ExchangeType.PowerUp, _powerUpType);

    /// <summary>What is in a pack; 0 if there is no such pack.</summary>
    public static int GetPowerUpType(int order) => Dynamites.Kinds.ElementAtOrDefault(order - 1);

    /// <summary>
    /// An order outside the list gives type 0 above and so ends in the last case here.
    /// </summary>
    public static int GetLogConstant(int order) => GetPowerUpType(order) switch
    {
        PowerUpType.DynamiteSmall => LogConstants.POWERUP_PURCHASE_SMALL,
        PowerUpType.DynamiteMedium => LogConstants.POWERUP_PURCHASE_MEDIUM,
        PowerUpType.DynamiteBig => LogConstants.POWERUP_PURCHASE_BIG,
        _ => 0,
    };

    /// <param name="order">From 1, in the order of <see cref="Dynamites.Kinds"/>.</param>
    public void Init(int order, BankPopup bankPopup)
    {
        _bankPopup = bankPopup;
        (_powerUpType, _logConstant) = (GetPowerUpType(order), GetLogConstant(order));
        // The grid size counts the cells on each side of the middle one: 1 gives 3 x 3, and 2
        // gives 5 x 5.
        var side = (2 * _powerUpManager.GetGridSize(_powerUpType)) + 1;
        AreaText.Text = string.Create(CultureInfo.InvariantCulture, $"{side} x {side}");
        // The images must stand in the same order as the kinds: order 2 shows the image at index
        // 1. PurchaseItem later takes the active one as its starting point and would throw if
        // there were none.
        for (var i = 0; i < Images.Count; i++) Images[i].Object.SetActive(i == order - 1);
        (_value, var price) = GemPack.Read(_configManager, "EnergyShopPopup.DynamitePack", order, usualValue: 1, usualPrice: 20);
        PurchaseButton.Goods = [new(ExchangeType.PowerUp, _powerUpType, _value)];
        PurchaseButton.Init(price, PurchaseItem, GemSpendReasonType.BuyDynamite);
        UseButton.Clicked.Add(OnUseButtonClick);
        Refresh();
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.PowerUp && signal.SubType == _powerUpType) Refresh(); // baskets hold some, too
        });
    }

    public void Refresh()
    {
        var owned = Owned;
        AmountText.Text = owned > 0 ? string.Create(CultureInfo.InvariantCulture, $"x{owned}") : "";
        UseButton.Object.SetActive(owned > 0);
        // Just one of the two buttons shows, so no more can be bought here until the stock is back
        // at 0.
        PurchaseButton.Show(owned == 0);
    }

    public void PurchaseItem()
    {
        // Without a price from the purse the purchase ends here, before anything is exchanged or
        // logged.
        if (_gemPurse.Ask(PurchaseButton.Price, _bankPopup.Data.Source) is not { } price) return;
        var dynamite = new ExchangeData(ExchangeType.PowerUp, _powerUpType, _value);
        // Price and goods go through in a single call, so that gems aren't taken without dynamite
        // being given. If it fails, nothing is logged and nothing flies.
        if (!_exchangeManagerWrapper.ProcessAtomic([price, dynamite], _logConstant)) return;
        LogManager.LogAction(_logConstant);
        // The target is on the popup's energy side, which is in sight whenever this card is.
        _tweenManager.CreateRewardTweenBetweenPositions<UIRewardTween>(
            Images.First(image => image.Object.ActiveSelf).Transform.Position, _bankPopup.EnergyHudComponent.Transform.Position,
            new RewardTweenData(dynamite));
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(PurchaseButton.Transform.Position, new(price));
    }

    private void OnUseButtonClick()
    {
        _popupManager.HideActivePopups(); // it waits for the island, and other windows may lie before that
        _powerUpManager.UseDynamite(_powerUpType);
    }
}
