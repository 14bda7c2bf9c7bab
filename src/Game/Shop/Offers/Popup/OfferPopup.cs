using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>One offer: what is in it, and a button that says what it costs.</summary>
public abstract class OfferPopup : GamePopup<OfferPopupData>
{
    private const string CLOSE_LOCK_KEY = "Buy";

    [Inject] protected readonly LocalizationManager Texts = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly Checkout _checkout = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;

    public VelButton BuyButton { get; set; } = null!; // all of these are set by the template
    public OfferRewardsUILayout ItemsUILayout { get; set; } = null!;

    /// <summary>Says how much less it costs than the same things one by one. Presents have none.</summary>
    public SceneObject? OffBadge { get; set; }
    public Label? OffText { get; set; }

    /// <summary>While a purchase is under way, the player can't leave.</summary>
    public StringLockBin CloseLock { get; } = new();

    public Package Package => Data.Offer.Package;

    /// <summary>What is in it.</summary>
    protected IReadOnlyList<ExchangeData> PackageExchanges { get; private set; } = [];

    public override void OnCrossPressed() => Close();
    public override void OnEscapePressed() => Close();
    public override void OnOutsideClick() => Close();

    /// <summary>What the player does who leaves, and what happens once the purchase has ended.</summary>
    public virtual void Close()
    {
        if (!CloseLock.IsLocked()) Leave();
    }

    public override void OnClose()
    {
        if (IsClosing) return;
        base.OnClose();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        PackageExchanges = _paymentHandler.PackageToExchange(Package) ?? [];
        if (PackageExchanges.Count == 0)
        {
            LogManager.sendLogErrorEvent(
                $"Special offer {Data.Offer.RefId} can not be converted to exchange data", LogPriority.HIGH, GetType().Name,
                nameof(OnStart));
            Leave();
            return;
        }
        if (!Package.IsStorePackage() && !_paymentHandler.IsValidInGamePricePackage(Package))
        {
            Leave();
            return;
        }

        Package.NoteMissingInfo(_connectionManager, GetType().Name, "GetVendorInfo");
        if (!StandsAside) _guideManager.ResetGuide();
        BuyButton.Clicked.Add(OnBuyButtonClicked);
        RefreshUI();
        ItemsUILayout.Init(Package.Attributes, PackageExchanges);
        Listen<LanguageChangedSignal>(RefreshUI); // a card may wait for days
        Listen<PaymentSuccessSignal>(signal =>
        {
            if (IsAbout(signal.Package)) OnPaymentSuccess();
        });
        Listen<PaymentFailSignal>(signal =>
        {
            if (IsAbout(signal.Package)) OnPaymentFailed();
        });
        Listen<SpecialOfferTimerEndSignal>(signal =>
        {
            if (signal.OfferRefId == Data.Offer.RefId) OnOfferTimerEnded();
        });
    }

    protected virtual void RefreshUI()
    {
        OffBadge?.SetActive(Package.Attributes.Discount > 0);
        OffText?.Text = Package.GetDiscountText(Texts);
        this.Frame().Title.Text = Package.GetTitle(Texts);
        _checkout.ShowPrice(BuyButton, Package, "live.take");

        // Gems never go by a key that was meant for something else.
        AcceptButton = Package.IsFree ? BuyButton : null;
    }

    /// <summary>Goes without a question.</summary>
    protected virtual void Leave() => CloseIfOpen();

    /// <summary>The player has what was in it. A present has no thanks of its own, so its things fly to where they are kept.</summary>
    protected virtual void OnPaymentSuccess()
    {
        if (Package.IsFree) _flyingRewards.OnlyShow(PackageExchanges, ItemsUILayout.Transform.Position);
        OnPaymentEnded();
    }

    protected virtual void OnPaymentFailed() => OnPaymentEnded();
    protected virtual void OnOfferTimerEnded() => Close();

    private void OnPaymentEnded()
    {
        EnableButton();
        Close();
    }

    private void OnBuyButtonClicked()
    {
        if (IsClosing || CloseLock.IsLocked()) return;
        _checkout.Buy(Package, BlockButton, price => _bankPopupOpener.Open(BankPopupShowSource.Offer, price.SubType), () => !IsClosing);
    }

    private void BlockButton()
    {
        CloseLock.Add(CLOSE_LOCK_KEY);
        BuyButton.Interactable = this.Frame().CloseButton.Interactable = false;
    }

    private void EnableButton()
    {
        CloseLock.Reset();
        BuyButton.Interactable = this.Frame().CloseButton.Interactable = true;
    }

    private bool IsAbout(Package? package) => !IsClosing && package?.AppReferenceId == Data.Offer.RefId;
}

/// <param name="popupName">How it is shown: the template that its package names, or another one if it comes as a card.</param>
/// <param name="offer">What is offered.</param>
public class OfferPopupData(string popupName, Offer offer) : PopupData(popupName)
{
    public Offer Offer => offer;
}
