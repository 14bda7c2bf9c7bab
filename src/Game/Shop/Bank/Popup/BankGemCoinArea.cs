using BrindleCove.Calendar;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>Gems in two rows, then the pass of the season and the bundles.</summary>
public sealed class BankGemCoinArea : Component
{
    private const float ScrollSeconds = 0.4f;

    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly BankOffers _offers = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;

    private readonly List<BankPackageItem> _bankItems = [];
    private BankPopup _bankPopup = null!; // these three are set by Init
    private bool _isReversed;

    /// <summary>The good or decoration for which the player was sent here; -1 for none.</summary>
    private int _hinted = -1;
    private bool _isHintShown;
    private RectTransform? _pass;

    public ScrollView ScrollRect { get; set; } = null!; // all of these are set by the template
    public ScrollArrows Arrows { get; set; } = null!;
    public RectTransform BankPackageRoot { get; set; } = null!;

    public void Init(BankPopup bankPopup)
    {
        _bankPopup = bankPopup;

        // Who has paid lately sees the large packs first. Packs don't change places while the player looks at them.
        var lately = _configurationManager.GetIntConfiguration("BankPackage.Days", 7) * LiveCalendar.Day;
        _isReversed = _paymentManager.GetTotalPayment() >= 1 && _paymentManager.GetSecondsSincePayment() < lately;

        // The guide also remembers goods to which the player was led on the island. They are no reason to move the shelves.
        if (bankPopup.Data.Source is BankPopupShowSource.ResourceItemHint or BankPopupShowSource.DecorationItemHint)
            _hinted = _guideManager.GetPreSelectResourceItem();
        if (IsIAPAvailable()) return;
        LogManager.sendLogErrorEvent(
            "IAP not available. Check log extra!", LogPriority.HIGH, nameof(BankPopup), "BankPopup/Start/BankGemCoinArea/Init",
            new Dictionary<string, object?>
            {
                ["iapAvailability"] = _paymentManager.GetIAPAvailability().ToString(),
                ["source"] = bankPopup.Data.Source.ToString(),
            });
    }

    /// <summary>The store is open, or will be once it has started or the connection is back.</summary>
    public bool IsIAPAvailable() => _paymentManager.GetIAPAvailability()
        is IAPAvailability.InitializingStore or IAPAvailability.NoConnection or IAPAvailability.Available;

    /// <summary>The key of a text that says why nothing can be bought.</summary>
    public static string GetIAPErrorText(IAPAvailability iapAvailability) => iapAvailability switch
    {
        IAPAvailability.InitializingManager => "ui.popup.error.payment.waitingmanager",
        IAPAvailability.ManagerFailed => "ui.popup.error.payment.notready",
        IAPAvailability.StoreFailAppNotKnown => "ui.popup.error.payment.appnotknown",
        IAPAvailability.InitializingStore => Checkout.WaitingStore,
        _ => Checkout.Disabled,
    };

    public IReadOnlyList<BankPackageItem> GetBankItems() => _bankItems;

    /// <summary>Its card may have been made anew since the player tapped it. Asked in every frame of a question about gems.</summary>
    public bool Sells(Package package)
    {
        foreach (var item in _bankItems)
            if (item.Package.AppReferenceId == package.AppReferenceId) return true;
        return false;
    }

    public void Refresh()
    {
        foreach (var item in _bankItems) item.Object.Destroy();
        _bankItems.Clear();
        _pass.Alive()?.Object.Destroy();
        var packs = _offers.OfferedBundles();
        AddGems(Sorted(_offers.Offered(BankOffers.Gems)));
        if (_goldPassManager.IsReady() && _goldPassManager.GetPassOnSale() != null) AddPass();
        foreach (var package in packs.Where(package => package.BuyLimit == 1).Concat(Sorted(packs.Where(package => package.BuyLimit != 1))))
            Add(BankTemplates.Bundle, ScrollRect.Content, package);
        Arrows.Refresh();
        ShowHinted();
    }

    /// <summary>The player was sent here for something: the packs that hold it come into sight and beckon.</summary>
    private void ShowHinted()
    {
        if (_isHintShown || _bankItems.FindAll(item => IsHinted(item.Package)) is not { Count: > 0 } packs) return;
        _isHintShown = true;
        _guideManager.ClearPreSelectResourceItem();
        var (middle, view) = (packs[(packs.Count - 1) / 2], ScrollRect.Object.Get<ScrollRectEnsureVisible>()!);
        Tween.Delay(ScrollSeconds, () => view.CenterOnItem(middle.Rect(), ScrollSeconds, Beckon)).On(middle); // the window is still growing

        void Beckon() => packs.FindAll(pack => pack.IsAlive()).ForEach(pack => pack.HighlightItem(_hinted));
    }

    private bool IsHinted(Package package) => _hinted >= 0
        && (_paymentHandler.IsBankPackageHaveExchangeData(package, ExchangeType.ResourceItem, _hinted)
            || _paymentHandler.IsBankPackageHaveExchangeData(package, ExchangeType.DecorationItem, _hinted));

    /// <summary>What the player was sent for comes first.</summary>
    private IEnumerable<Package> Sorted(IEnumerable<Package> packages) =>
        packages.OrderByDescending(IsHinted).ThenBy(package => _isReversed ? -package.DisplayOrder : package.DisplayOrder);

    private void AddGems(IEnumerable<Package> packages) => BankTemplates.ArrangeGems(
        BankPackageRoot, [.. packages.Select(package => Add(BankTemplates.Gems, BankPackageRoot, package))]);

    /// <summary>The pass of the season has a window of its own.</summary>
    private void AddPass()
    {
        var card = BankTemplates.Pass.Create(ScrollRect.Content);
        card.Clicked.Add(() => _goldPassManager.ShowOffer(LogConstants.GOLD_PASS_OFFERCLICK_FROM_BANK));
        _pass = (RectTransform)card.Transform.Parent!.Parent!;
    }

    private BankPackageItem Add(Template<BankPackageItem> template, RectTransform root, Package package)
    {
        var item = template.Create(root);
        _bankItems.Add(item);
        item.Init(package, _bankPopup, IsIAPAvailable());
        return item;
    }
}
