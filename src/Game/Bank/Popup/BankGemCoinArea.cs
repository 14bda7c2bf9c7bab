/*
 * Fills the money part of the bank popup with cards: gems under BankPackageRoot, bundles directly
 * in the scroll content. Init has to come before Refresh, since it supplies the popup that is
 * handed to the cards. Refresh rebuilds all cards from the packages whose requirements are met. If
 * the guide has preselected a resource item, PointAt then scrolls to the cards that contain it and
 * highlights them.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Offers.Requirements;
using BrindleCove.Game.Payments;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Bank.Popup;

/// <summary>What there is for money: gems in two rows, then bundles.</summary>
public sealed class BankGemCoinArea : Component
{
    private const string Gems = "Gem";
    private const string Packs = "Pack";
    private const int DaySeconds = 86_400;
    private const float ScrollSeconds = 0.3f;

    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;

    private readonly List<BankPackageItem> _bankItems = [];
    private BankPopup _bankPopup = null!; // set by Init

    public ScrollView ScrollRect { get; set; } = null!; // all of these are set by the template
    public ScrollArrows Arrows { get; set; } = null!;
    public RectTransform BankPackageRoot { get; set; } = null!;

    public void Init(BankPopup bankPopup)
    {
        _bankPopup = bankPopup;
        // An unavailable store is logged but does not stop the area: the cards are still made, and
        // are told of it in Add.
        if (IsIAPAvailable()) return;
        LogManager.sendLogErrorEvent(
            "IAP not available. Check log extra!", LogPriority.HIGH, nameof(BankPopup), "BankPopup/Start/BankGemCoinArea/Init",
            new Dictionary<string, object?> { ["iapAvailability"] = _paymentManager.GetIAPAvailability().ToString(), ["source"] = bankPopup.Data.Source.ToString() });
    }

    /// <summary>Something could be bought in this run, though perhaps not at this moment.</summary>
    public bool IsIAPAvailable() =>
        _paymentManager.GetIAPAvailability() is IAPAvailability.InitializingStore or IAPAvailability.NoConnection or IAPAvailability.Available;

    public IReadOnlyList<BankPackageItem> GetBankItems() => _bankItems;

    /// <summary>
    /// Can be called repeatedly, as the old cards are destroyed first. With the default of 7 days,
    /// a payment 604,799 s ago still reverses the order and one 604,800 s ago does not. An unknown
    /// payment time counts as 0, which is long past.
    /// </summary>
    public void Refresh()
    {
        foreach (var item in _bankItems) item.Object.Destroy();
        _bankItems.Clear();

        // Who has paid lately sees the large packs first.
        var isReversed = _paymentManager.GetTotalPayment() >= 1
            && Timestamp.GetServerTimeInSeconds() - (_paymentManager.GetLastPaymentTime() ?? 0) < _configurationManager.GetIntConfiguration("BankPackage.Days", 7) * DaySeconds;
        // Packs that can be bought once go in front in the order they come in, untouched by
        // reversal or preselection. Just the others are sorted.
        var packs = Offered(Packs);
        AddGems(Sorted(Offered(Gems), isReversed));
        foreach (var package in packs.Where(package => package.BuyLimit == 1).Concat(Sorted(packs.Where(package => package.BuyLimit != 1), isReversed)))
            Add(BankTemplates.Bundle, ScrollRect.Content, package);
        Arrows.Refresh();
        if (_bankItems.FindAll(item => IsLookedFor(item.Package)) is { Count: > 0 } found) StartRoutine(PointAt(found));
    }

    private List<Package> Offered(string category) => [.. _paymentManager.GetPackages(category)
        .Where(package => _requirementsHandlersManager.AreAllRequirementsMet(package.AppReferenceId ?? "", package.Requirements))];

    /// <summary>What the player was sent for comes first.</summary>
    private IEnumerable<Package> Sorted(IEnumerable<Package> packages, bool isReversed) =>
        packages.OrderByDescending(IsLookedFor).ThenBy(package => isReversed ? -package.DisplayOrder : package.DisplayOrder);

    /// <summary>
    /// A negative preselection means none: this is then false for all packages, and Sorted goes by
    /// DisplayOrder alone.
    /// </summary>
    private bool IsLookedFor(Package package) => _guideManager.GetPreSelectResourceItem() is >= 0 and var item
        && _paymentHandler.IsBankPackageHaveExchangeData(package, ExchangeType.ResourceItem, item);

    private IEnumerator PointAt(List<BankPackageItem> found)
    {
        yield return null; // until then the cards have no places
        // Centres on the middle card, or the earlier of the two middle ones: index 1 of three or
        // of four.
        ScrollRect.Object.Get<ScrollRectEnsureVisible>()!.CenterOnItem(found[(found.Count - 1) / 2].Rect(), ScrollSeconds);
        yield return Wait.Seconds(ScrollSeconds);
        // The scroll has ended by now, but a Refresh during the wait may have destroyed some of
        // these cards.
        foreach (var item in found.Where(item => item.IsAlive())) item.HighlightItem();
        // Once cleared, later calls of Refresh no longer put these packages first or scroll to
        // them.
        _guideManager.ClearPreSelectResourceItem();
    }

    private void AddGems(IEnumerable<Package> packages)
    {
        foreach (var package in packages) Add(BankTemplates.Gems, BankPackageRoot, package);
        // Gets the whole list, so it must run while that holds nothing but gems, before Refresh
        // adds the bundles.
        BankTemplates.ArrangeGems(BankPackageRoot, _bankItems);
    }

    private void Add(Template<BankPackageItem> template, RectTransform root, Package package)
    {
        var item = template.Create(root);
        // The list is what the next Refresh destroys, so a card missing from it would stay on the
        // screen.
        _bankItems.Add(item);
        item.Init(package, _bankPopup, IsIAPAvailable());
    }
}
