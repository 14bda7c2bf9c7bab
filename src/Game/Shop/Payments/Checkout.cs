using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>
/// From the tap on a price to the purchase, the same in the bank and in every offer. What costs gems or nothing doesn't ask whether the
/// store is open. It also shows that the game waits for a payment, and for no longer than that: the window that asked may be gone by then.
/// </summary>
public sealed class Checkout : Component
{
    internal const string Disabled = "ui.popup.error.payment.disabled";
    internal const string WaitingStore = "ui.popup.error.payment.waitingstore";

    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly IAPMediator _iapMediator = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly GemSpendHandler _gemSpendHandler = null!;
    [Inject] private readonly GemButtonManager _gemButtonManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly IStore _store = null!;

    /// <param name="package">What they want.</param>
    /// <param name="begin">The purchase begins, and one of the payment signals will tell how it ended.</param>
    /// <param name="lack">They have too little of what it costs in the game, and nothing has begun.</param>
    /// <param name="isSourceActive">The window in which they have tapped is still open. Without it, gems buy nothing any more.</param>
    public void Buy(Package package, Action begin, Action<ExchangeData> lack, Func<bool> isSourceActive)
    {
        if (!package.IsInGame)
        {
            if (Missing(package) is > 0 and var missing) TellWhenMoreCome(missing);
            else BuyForMoney(package, Begin);
            return;
        }
        var price = _paymentHandler.InGamePriceToExchange(package, isSpend: true);
        var isAsked = price is { Type: ExchangeType.Score, SubType: ScoreType.Gem } && _gemButtonManager.GemConfirmationEnabled;
        _gemSpendHandler.SpendGem(
            -price?.Value ?? 0, GemSpendReasonType.BuyWithGem, null, BuyInGame, null, isSourceActive, isAsked,
            _paymentHandler.PackageToExchange(package));

        void BuyInGame()
        {
            if (price != null && _inventoryManager.GetValue(price.Type, price.SubType) < -price.Value)
            {
                lack(price);
                return;
            }
            Begin();
            _paymentManager.BuyPackage(package);
        }

        void Begin()
        {
            LoadingPanel.Show();
            if (isSourceActive()) begin();
        }
    }

    /// <summary>
    /// Writes the price on a button that has an icon: blue for gems, green for what the store takes or what is free, grey if the store
    /// knows that they have too little.
    /// </summary>
    /// <param name="free">The key of what stands there if it costs nothing, where that isn't just the word for it.</param>
    public void ShowPrice(VelButton button, Package package, string? free = null)
    {
        var (face, price) = (button.Face(), _paymentHandler.InGamePriceToExchange(package, isSpend: false));
        face.Color = price != null ? ButtonColor.Blue : Missing(package) > 0 ? ButtonColor.Grey : ButtonColor.Green;
        face.Label.Text = package.IsFree && free != null
            ? _localizationManager.GetLocalizedString(free)
            : package.GetLocalizedPriceString(_localizationManager);
        face.Verb.Alive()?.Object.SetActive(!package.IsFree);
        var isInPebbles = price == null && !package.IsFree && _store.Pocket != null;
        face.Icon!.Object.SetActive(price != null || isInPebbles);
        if (price != null) _inventoryInfoProvider.SetIcon(face.Icon, price);
        if (!isInPebbles) return;
        face.Label.Text = PebblePocket.Digits(PebblePocket.PriceOf(package));
        face.Icon.Sprite = Pictures.Icon("pebble");
    }

    protected override void OnCreate()
    {
        Listen<PaymentSuccessSignal>(LoadingPanel.Hide);
        Listen<PaymentFailSignal>(LoadingPanel.Hide);
    }

    private int Missing(Package package) => package.IsInGame ? 0 : _store.Pocket?.Missing(package) ?? 0;

    private void TellWhenMoreCome(int missing) => _tooltip.AnimateShow(
        "toystore.short",
        [
            "count", PebblePocket.Digits(missing), "more", PebblePocket.Digits(PebblePocket.PebblesADay),
            "time", _store.Pocket!.DescribeWait(),
        ]);

    private void BuyForMoney(Package package, Action begin) => _iapMediator.BuyPackage(
        package,
        [
            new(IAPAvailability.Available, begin),
            new(IAPAvailability.NoConnection, () => _popupManager.Show(new NoConnectionPopupData(false))),
            new(IAPAvailability.InitializingStore, () => _popupManager.Show(
                new ErrorPopupData(WaitingStore, ["StoreName", _localizationManager.GetLocalizedString("toystore.name")]))),
        ],
        () => _popupManager.Show(new ErrorPopupData(Disabled)), LoadingPanel.Show, LoadingPanel.Hide);
}
