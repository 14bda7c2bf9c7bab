using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Game.Offers.Requirements;
using BrindleCove.Game.Payments;

namespace BrindleCove.Game.Bank.Popup;

/// <summary>What there is for money: gems in two rows, then bundles.</summary>
public sealed class BankGemCoinArea : Component
{
    private const string Gems = "Gem";
    private const string Packs = "Pack";
    private const int DaySeconds = 86_400;

    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;

    private readonly List<BankPackageItem> _bankItems = [];
    private BankPopup _bankPopup = null!; // set by Init

    public ScrollView ScrollRect { get; set; } = null!; // all of these are set by the template
    public ScrollArrows Arrows { get; set; } = null!;
    public RectTransform BankPackageRoot { get; set; } = null!;

    public void Init(BankPopup bankPopup)
    {
        _bankPopup = bankPopup;
        if (IsIAPAvailable()) return;
        LogManager.sendLogErrorEvent(
            "IAP not available. Check log extra!", LogPriority.HIGH, nameof(BankPopup), "BankPopup/Start/BankGemCoinArea/Init",
            new Dictionary<string, object?> { ["iapAvailability"] = _paymentManager.GetIAPAvailability().ToString(), ["source"] = bankPopup.Data.Source.ToString() });
    }

    /// <summary>Something could be bought in this run, though perhaps not at this moment.</summary>
    public bool IsIAPAvailable() =>
        _paymentManager.GetIAPAvailability() is IAPAvailability.InitializingStore or IAPAvailability.NoConnection or IAPAvailability.Available;

    public IReadOnlyList<BankPackageItem> GetBankItems() => _bankItems;

    public void Refresh()
    {
        foreach (var item in _bankItems) item.Object.Destroy();
        _bankItems.Clear();

        // Who has paid lately sees the large packs first.
        var isReversed = _paymentManager.GetTotalPayment() >= 1
            && Timestamp.GetServerTimeInSeconds() - (_paymentManager.GetLastPaymentTime() ?? 0) < _configurationManager.GetIntConfiguration("BankPackage.Days", 7) * DaySeconds;
        var packs = Offered(Packs);
        AddGems(Sorted(Offered(Gems), isReversed));
        foreach (var package in packs.Where(package => package.BuyLimit == 1).Concat(Sorted(packs.Where(package => package.BuyLimit != 1), isReversed)))
            Add(BankTemplates.Bundle, ScrollRect.Content, package);
        Arrows.Refresh();
    }

    private List<Package> Offered(string category) => [.. _paymentManager.GetPackages(category)
        .Where(package => _requirementsHandlersManager.AreAllRequirementsMet(package.AppReferenceId ?? "", package.Requirements))];

    private static IEnumerable<Package> Sorted(IEnumerable<Package> packages, bool isReversed) =>
        isReversed ? packages.OrderByDescending(package => package.DisplayOrder) : packages.OrderBy(package => package.DisplayOrder);

    private void AddGems(IEnumerable<Package> packages)
    {
        foreach (var package in packages) Add(BankTemplates.Gems, BankPackageRoot, package);
        BankTemplates.ArrangeGems(BankPackageRoot, _bankItems);
    }

    private void Add(Template<BankPackageItem> template, RectTransform root, Package package)
    {
        var item = template.Create(root);
        _bankItems.Add(item);
        item.Init(package, _bankPopup, IsIAPAvailable());
    }
}
