/*
 * Runs the shop window with its gem tab and its energy tab. OnStart subscribes to the signals that
 * change the wares, lets both areas build themselves, picks the tab and refreshes; from then on,
 * tab changes and signals all lead to Refresh, which shows one side and hides the other. The cards
 * block the buttons through this class when a purchase begins, and the payment signals release
 * them. The lock on the HUD lasts from OnStart to OnClose.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>Gems for money, energy and dynamite for gems. While a purchase is under way nothing else can be touched.</summary>
public sealed class BankPopup : LockablePopup<BankPopupData>
{
    private const string PREF_BANK_POPUP_IS_OPENED = "BankPopup.Opened";
    private const string HudLock = nameof(BankPopup);
    private const int GemTab = 0;
    private const int EnergyTab = 1;

    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    /// <summary>
    /// Becomes true at the end of OnStart. Until then SetTab does nothing, and the tab comes from
    /// the data with which the window was opened.
    /// </summary>
    private bool _isOpen;

    public BankGemCoinArea GemCoinArea { get; set; } = null!; // all of these are set by the template
    public BankEnergyArea EnergyArea { get; set; } = null!;
    public Tabs Tabs { get; set; } = null!;
    public BankPopupHudComponent EnergyHudComponent { get; set; } = null!;
    public BankPopupHudComponent CoinHudComponent { get; set; } = null!;
    public PebblePurse PebblePurse { get; set; } = null!;

    /// <summary>Tobo says where offers are switched on.</summary>
    public SceneObject WordOfShortcuts { get; set; } = null!;

    /// <summary>
    /// Built anew on each read, so each log call gets a dictionary of its own.
    /// </summary>
    private Dictionary<string, object?> Source => new() { ["source"] = Data.Source.ToString() };

    public override void PlayPopupOpenSound()
    {
        SoundManager.PlaySoundIfExists("store");
    }

    /// <param name="tabType">Energy; everything else shows the gems.</param>
    public void SetTab(int tabType)
    {
        if (!_isOpen) return; // a second click came before it could show the first one's
        var tab = TabOf(tabType);
        if (Tabs.Chosen == tab)
        {
            // The tab doesn't change here, so the refresh is called directly. Below, it is left to
            // the Changed handler that OnStart adds.
            Refresh();
            return;
        }

        SoundManager.PlaySoundIfExists(TabBuilders.TabSound);
        Tabs.Chosen = tab;
    }

    /// <summary>
    /// The cards hand this to Checkout as a callback. Success and failure of a payment both lead to
    /// the counterpart.
    /// </summary>
    public void BlockButtons() => SetButtonsActive(false);
    public void UnblockButtons() => SetButtonsActive(true);

    public override void OnClose()
    {
        base.OnClose();
        _hudController.RemoveHideLockFromAll(HudLock);
    }

    protected override void OnStart()
    {
        LogManager.LogAction(LogConstants.BANKPOPUP_OPEN, extra: Source);
        if (_playerPreferences.GetInt(PREF_BANK_POPUP_IS_OPENED) == 0)
        {
            LogManager.LogAction(LogConstants.BANKPOPUP_OPEN_FIRSTTIME, extra: Source);
            _playerPreferences.Set(PREF_BANK_POPUP_IS_OPENED, 1);
            Preferences.FlushLater();
        }

        // OnClose must remove this under the same key, or the HUD would stay hidden.
        _hudController.AddHideLockToAll(HudLock);
        Listen<PaymentSuccessSignal>(OnPaymentSuccess);
        Listen<PaymentFailSignal>(UnblockButtons);
        Listen<StoreProductsReceivedSignal>(Refresh); // it may have opened with the prices of the last run
        Listen<SpecialOfferBoughtSignal>(Refresh);
        Listen<SpecialOfferTimerEndSignal>(Refresh);
        Listen<SpecialOfferWithdrawnSignal>(Refresh);
        Listen<GoldPassEventTicketActivatedSignal>(Refresh);
        Listen<GoldPassEventFinishSignal>(Refresh);
        PebblePurse.Filled = Refresh;
        GemCoinArea.Init(this);
        // HasWares looks at what this call creates, so the tabs can only be set up afterwards.
        // Without wares they are hidden, and even a player sent here for energy sees the gems.
        EnergyArea.Init(this);
        WordOfShortcuts.SetActive(!_gemOffers.AreOn);
        Tabs.Object.SetActive(EnergyArea.HasWares);
        Tabs.Chosen = EnergyArea.HasWares ? TabOf(Data.PreSelectTab) : GemTab;
        Refresh();
        // Added after the first refresh, so that choosing the starting tab doesn't build the gem
        // cards a second time.
        Tabs.Changed.Add(_ => Refresh());
        _isOpen = true;
        _signalBus.Fire(new BankPopupOpenedSignal(Data.Source));
    }

    private static int TabOf(int scoreType) => scoreType == ScoreType.Energy ? EnergyTab : GemTab;

    private void Refresh()
    {
        var isEnergy = Tabs.Chosen == EnergyTab;
        EnergyHudComponent.Object.SetActive(isEnergy);
        CoinHudComponent.Object.SetActive(!isEnergy);
        PebblePurse.Object.SetActive(!isEnergy);
        EnergyArea.Object.SetActive(isEnergy);
        GemCoinArea.Object.SetActive(!isEnergy);
        // Cards are made anew only while they are in sight. A signal that arrives on the energy
        // tab isn't lost, because switching back comes through here, too.
        if (!isEnergy) GemCoinArea.Refresh();
    }

    private void OnPaymentSuccess(PaymentSuccessSignal signal)
    {
        // The refresh goes first, so that the unblocking reaches the cards it has just made.
        Refresh();
        UnblockButtons();
        LogManager.LogAction(LogConstants.BANKPOPUP_PAYMENT_SUCCESS, extra: Source);
        if (signal.Package.Category == PaymentConstants.IapCategoryGoldPass)
            LogManager.LogAction(LogConstants.GOLD_PASS_ACTIVATE_FROM_BANK, extra: Source);
    }

    private void SetButtonsActive(bool isActive)
    {
        this.Frame().CloseButton.Interactable = isActive;
        foreach (var item in GemCoinArea.GetBankItems()) item.BuyButton.Interactable = isActive;
    }
}
