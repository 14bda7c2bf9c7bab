using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Shop.Payments.Store;

/// <summary>
/// Sells as a real store does, but for no money: a window asks the player whether they pay. Where there is a real one, it takes
/// this one's place.
/// </summary>
public sealed class ToyStore : Component, IStore
{
    private const string PendingKey = "ToyStore.Pending";
    private const float SecondsBetweenLooks = 10;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PebblePocket _pocket = null!;

    private readonly Dictionary<string, (Package Package, VendorInfo Info)> _products = [];
    private IStoreListener _listener = null!; // set by Start, without which nothing is sold

    /// <summary>For testers: every payment fails in this way.</summary>
    public PurchaseFailureReason? PurchaseFailure { get; set; }

    public PebblePocket Pocket => _pocket;

    public void Start(IReadOnlyList<Package> packages, IStoreListener listener)
    {
        _listener = listener;
        StartRoutine(Open(packages));
    }

    public VendorInfo? Find(string productId) => _products.GetValueOrDefault(productId).Info;

    public void Buy(string productId)
    {
        var isWaitingShown = LoadingPanel.IsLoadingActive;
        LoadingPanel.Hide(); // it would lie over the window
        _popupManager.Show(new ToyStorePopupData(_products[productId].Package, answer =>
        {
            if (isWaitingShown) LoadingPanel.Show();
            End(productId, answer);
        }));
    }

    public IReadOnlyList<StorePurchase> GetPending() =>
        JsonSupport.LoadFromString<List<StorePurchase>>(_playerPreferences.GetText(PendingKey));

    public void Confirm(StorePurchase purchase) => Keep(GetPending().Where(other => other.TransactionId != purchase.TransactionId));

    protected override void OnStart()
    {
        StartRoutine(BringPebbles());
        Listen<LanguageChangedSignal>(() =>
        {
            foreach (var (package, info) in _products.Values) info.LocalizedPriceString = PriceOf(package);
        });
    }

    /// <summary>Also to whoever never looks into the shop.</summary>
    private IEnumerator BringPebbles()
    {
        while (true)
        {
            _pocket.Fill();
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        }
    }

    private IEnumerator Open(IReadOnlyList<Package> packages)
    {
        yield return null;
        foreach (var package in packages) _products[package.StoreReferenceId!] = (package, Describe(package));
        _listener.OnInitialized();
        foreach (var purchase in GetPending()) _listener.ProcessPurchase(purchase);
    }

    private void End(string productId, PurchaseFailureReason? answer)
    {
        if ((answer ?? PurchaseFailure ?? Take(_products[productId].Package)) is { } reason)
        {
            _listener.OnPurchaseFailed(productId, reason, "");
            return;
        }

        var purchase = new StorePurchase(Guid.NewGuid().ToString("N"), productId);
        Keep(GetPending().Append(purchase));
        _listener.ProcessPurchase(purchase);
    }

    private PurchaseFailureReason? Take(Package package) => _pocket.Pay(package) ? null : PurchaseFailureReason.PaymentDeclined;

    /// <summary>On the disk before anybody hears of it, as with a store that lies on another machine.</summary>
    private void Keep(IEnumerable<StorePurchase> purchases)
    {
        _playerPreferences.Set(PendingKey, JsonSupport.Serialize(purchases.ToList()));
        Preferences.Flush();
    }

    private VendorInfo Describe(Package package)
    {
        var price = package.PelkoVendorInfo;
        return new VendorInfo
        {
            AvailableToPurchase = price != null,
            IsoCurrencyCode = price?.IsoCurrencyCode,
            LocalizedPrice = price?.LocalizedPrice ?? 0,
            LocalizedPriceString = PriceOf(package),
            LocalizedTitle = package.Attributes.Title ?? package.Name,
            LocalizedDescription = package.Description,
        };
    }

    /// <summary>Nobody should take a toy for a shop that wants their money.</summary>
    private string PriceOf(Package package) =>
        _localizationManager.GetLocalizedString("toystore.pebbles", "count", PebblePocket.Digits(PebblePocket.PriceOf(package)));
}
