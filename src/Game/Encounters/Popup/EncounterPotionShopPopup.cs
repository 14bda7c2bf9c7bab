using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Bank;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>Potions for gems, in three packs.</summary>
public sealed class EncounterPotionShopPopup : BrcBasePopup
{
    public const int Packs = 3;

    public RectTransform ItemRoot { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        for (var order = 1; order <= Packs; order++) EncounterPopupTemplates.Pack(order).Create(ItemRoot).Init(order);
    }
}

/// <summary>A pack of potions.</summary>
public sealed class EncounterPotionShopItem : Component
{
    private const int DefaultValue = 50;
    private const int DefaultPrice = 10;
    private const int MostIcons = 5;
    private const int Reason = LogConstants.ENCOUNTER_PURCHASE;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private int _value;

    public Label PotionCountText { get; set; } = null!; // these three are set by the template
    public Image Image { get; set; } = null!;
    public GemButton PurchaseButton { get; set; } = null!;

    public void Init(int order)
    {
        var key = string.Create(CultureInfo.InvariantCulture, $"EncounterShopPopup.Pack{order}");
        _value = _configurationManager.GetIntConfiguration(key + ".Value", DefaultValue);
        PotionCountText.Text = "x" + _value.ToString(CultureInfo.InvariantCulture);
        PurchaseButton.Init(_configurationManager.GetIntConfiguration(key + ".Price", DefaultPrice), Buy, GemSpendReasonType.BuyWithGem);
    }

    private void Buy()
    {
        var price = new ExchangeData(ExchangeType.Score, ScoreType.Gem, -PurchaseButton.Price);
        if (_inventoryManager.GetValue(price.Type, price.SubType) < PurchaseButton.Price)
        {
            _bankPopupOpener.Open(BankPopupShowSource.EncounterPopup, ScoreType.Gem);
            return;
        }

        if (!_exchangeManagerWrapper.ProcessAtomic(price, Reason)) return;
        LogManager.LogAction(Reason, 0);
        var (potions, exchange) = (new ExchangeData(ExchangeType.PowerUp, PowerUpType.EncounterPotion, _value), _exchangeManagerWrapper);
        exchange.Commit(potions, Reason);
        _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(
            Image.Transform.Position, new RewardTweenData(potions), () => exchange.Submit(potions, Reason), null, MostIcons, false);
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(PurchaseButton.Transform.Position, new(price), true, null, null, true);
    }
}
