using System.Collections;
using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Orders;

namespace BrindleCove.Game.Shop.Payments.Store;

/// <summary>
/// Sells for money. A purchase has an order at the backend before the player pays. Once they have, they get their goods; the save that
/// holds them is written; and only then is the store told that it may forget the purchase. Whatever is killed on this way goes on
/// at the next start, and nothing is given twice.
/// </summary>
public sealed class StoreSales : Component, IStoreListener
{
    private const int FramesForDeliveries = 3;
    private const float SecondsUntilLetter = 10;
    private const string EnableWaitGamingServices = "EnableWaitGamingServices";

    [Inject] private readonly IStore _store = null!;
    [Inject] private readonly GamingServicesManager _gamingServicesManager = null!;
    [Inject] private readonly PackageCatalogue _catalogue = null!;
    [Inject] private readonly PaymentRecords _records = null!;
    [Inject] private readonly OrderBook _orderBook = null!;
    [Inject] private readonly OrderMessages _orderMessages = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>The player waits for it.</summary>
    private Package? _current;

    public bool IsStarted { get; private set; }
    public StoreInitializationFailureReason? InitFailReason { get; private set; }

    /// <summary>Without anything to sell it stays closed, unless something still has to be delivered that was sold before.</summary>
    public void OpenStore()
    {
        var sold = _catalogue.Packages.Concat(_orderBook.All.Select(OrderBook.GetOrderedPackage).OfType<Package>())
            .Where(package => !package.IsInGame && !string.IsNullOrEmpty(package.StoreReferenceId))
            .DistinctBy(package => package.StoreReferenceId).ToList();
        if (sold.Count > 0) StartRoutine(StartStore(sold));
    }

    public void Buy(Package package)
    {
        var productId = package.StoreReferenceId ?? "";
        if (_current != null || _store.Find(productId) is not { AvailableToPurchase: true })
        {
            LogError("Not purchasing product, either is not found or is not available for purchase", nameof(Buy),
                CreateLogExtra(-1, package));
            Announce(new PaymentFailSignal(package));
            return;
        }

        _current = package;
        Log("Creating order", LogPriority.NORMAL, nameof(Buy), CreateLogExtra(-1, package));
        _orderBook.CreateRemoteOrder(package, orderId =>
        {
            Log("Initiating store purchase", LogPriority.NORMAL, nameof(Buy), CreateLogExtra(orderId, package));
            PayWhenSaved(productId);
        }, e =>
        {
            LogError("Cannot create order id", nameof(Buy), CreateLogExtra(-1, package).AppendExceptionExtra(e));
            FailCurrent(productId);
        });
    }

    /// <summary>Gives what an order is for, and notes the delivery: whoever calls this asks first whether it has been given.</summary>
    /// <param name="deliveryId">The purchase at the store, or the letter.</param>
    public bool GivePackageItems(int orderId, Package package, double price, string? currencyCode, string deliveryId)
    {
        var extra = CreateLogExtra(orderId, package);
        if (!_paymentHandler.SettlePayment(package))
        {
            LogError("Purchase cannot be settled in game.", nameof(GivePackageItems), extra);
            return false;
        }

        if (_records.TotalPayment == 0) LogManager.LogAction(VelLogReason.PAYMENT_BUY_FIRSTTIME, package.Id, extra);
        _records.NoteDelivery(deliveryId);
        _records.UpdateTotalPayment(package);
        _records.UpdatePackageBuyCounts(package);
        _orderBook.UpdateLocalOrderStatus(orderId, LocalOrderStatus.Settled);
        Log("Payment Settled", LogPriority.HIGH, nameof(GivePackageItems), extra);
        LogManager.LogPayment(package.Id, price, currencyCode, package.Type, PaymentConstants.VendorStoreId, orderId, "settled", extra);
        LogManager.LogAction(VelLogReason.PAYMENT_BUY_COMPLETE, package.Id, extra);
        if (package.Id == _current?.Id) _current = null; // an open window may hold the packages of the last run: only ids are the same
        Announce(new PaymentSuccessSignal(package, false, _records.TotalPayment));
        return true;
    }

    /// <summary>Tells the backend that the player has what they were owed, as soon as their save holds it.</summary>
    /// <param name="note">Why.</param>
    public void Settle(int orderId, string? note)
    {
        var token = _orderBook.TokenOf(orderId);
        _dataManager.SyncData(true, isStored =>
        {
            if (isStored) _orderBook.UpdateRemoteOrderStatus(orderId, OrderStatus.Settled, note, token: token);
        });
    }

    /// <summary>Tells the end of a purchase. Whoever shows it mustn't be able to break it off.</summary>
    public void Announce(PaymentSuccessSignal signal) => Announce(signal, signal.Package, "PaymentSuccessEvent got exception.");

    /// <inheritdoc cref="Announce(PaymentSuccessSignal)"/>
    public void Announce(PaymentFailSignal signal) => Announce(signal, signal.Package, "PaymentErrorEvent got exception.");

    /// <summary>What the log says of a purchase.</summary>
    /// <param name="orderId">-1 for none.</param>
    public Dictionary<string, object?> CreateLogExtra(int orderId, Package package)
    {
        var extra = _paymentHandler.CreateExtra(package);
        extra["orderId"] = orderId;
        extra["packageId"] = package.Id;
        extra["referenceId"] = package.StoreReferenceId;
        extra["isInGame"] = package.IsInGame;
        extra["priceInUSD"] = package.GetUsdPriceAsInt();
        if (IsStarted && _store.GetPending().FirstOrDefault(purchase => purchase.ProductId == package.StoreReferenceId) is { } paid)
            extra["transactionId"] = paid.TransactionId;
        if (_userManager.GetUserApp()?._ref is { } reference)
            (extra["firstCampaignId"], extra["lastCampaignId"]) = (reference.fcid, reference.lcid);
        return extra;
    }

    public void OnInitialized()
    {
        IsStarted = true;
        foreach (var package in _catalogue.Packages)
            if (package.StoreReferenceId is { } productId && _store.Find(productId) is { } product) package.StoreVendorInfo = product;
        _catalogue.KeepForNextStart();
        _signalBus.Fire<StoreProductsReceivedSignal>();
        StartRoutine(LookAtOldOrders());
    }

    public void OnInitializeFailed(StoreInitializationFailureReason reason, string? message)
    {
        InitFailReason = reason;
        var text = reason switch
        {
            StoreInitializationFailureReason.PurchasingUnavailable => "In App Purchases is not currently available.",
            StoreInitializationFailureReason.NoProductsAvailable => "No products available for purchase.",
            StoreInitializationFailureReason.AppNotKnown => "Application not defined in the store.",
            _ => null,
        };
        if (text == null) return;
        LogManager.LogDev(
            reason == StoreInitializationFailureReason.NoProductsAvailable ? DevLogLevel.ERROR : DevLogLevel.WARNING,
            message == null ? text : $"{text} Message: {message}", LogPriority.HIGH, nameof(PaymentManager), nameof(OnInitializeFailed));
    }

    public void ProcessPurchase(StorePurchase purchase)
    {
        if (_records.IsDelivered(purchase.TransactionId))
        {
            ConfirmStorePurchase(purchase, null);
            return;
        }
        _orderBook.TryGetWaitingOrderInfo(purchase.ProductId, out var order);
        if (FindPackage(order, purchase.ProductId) is not { } package)
        {
            LogError("Payment Failed: cannot found package referenceId. Check Details!", nameof(ProcessPurchase),
                new() { ["referenceId"] = purchase.ProductId });
            FailCurrent(purchase.ProductId);
            return;
        }
        if (order != null)
        {
            Complete(purchase, package, order.OrderId);
            return;
        }

        LogManager.sendLogWarningEvent(
            "Cannot find order id, creating new one.", LogPriority.HIGH, nameof(PaymentManager), nameof(ProcessPurchase),
            CreateLogExtra(-1, package));
        _orderBook.CreateRemoteOrder(package, orderId => Complete(purchase, package, orderId), e =>
        {
            // The store keeps the purchase, and the next start tries again.
            LogManager.sendLogWarningEvent(
                "Payment failed.", LogPriority.HIGH, nameof(PaymentManager), nameof(ProcessPurchase),
                CreateLogExtra(-1, package).AppendExceptionExtra(e));
            FailCurrent(purchase.ProductId);
        });
    }

    public void OnPurchaseFailed(string productId, PurchaseFailureReason reason, string message)
    {
        _orderBook.TryGetWaitingOrderInfo(productId, out var order);
        var package = FindPackage(order, productId);
        var orderId = order?.OrderId ?? -1;
        var isCanceled = reason == PurchaseFailureReason.UserCancelled;
        _orderBook.UpdateLocalOrderStatus(orderId, LocalOrderStatus.Failed);
        _orderBook.UpdateRemoteOrderStatus(
            orderId, isCanceled ? OrderStatus.Cancelled : OrderStatus.Failed,
            $"Failed from store. Reason: {reason}{(isCanceled ? '.' : ',')} Store Message: {message}",
            () => _orderBook.DeleteLocalOrderInfo(orderId)); // if the backend doesn't hear of it, the next start tells it
        Dictionary<string, object?> extra = package == null ? new() { ["orderId"] = orderId } : CreateLogExtra(orderId, package);
        if (isCanceled) Log($"Payment cancelled by user. Store Message: {message}", LogPriority.HIGH, nameof(OnPurchaseFailed), extra);
        else LogError($"Payment failed from store. reason: {reason}, Store message: {message}", nameof(OnPurchaseFailed), extra);
        _current = null;
        Announce(new PaymentFailSignal(
            package, isCanceled,
            FailedFromStore: reason is PurchaseFailureReason.PurchasingUnavailable or PurchaseFailureReason.ProductUnavailable));
    }

    private IEnumerator StartStore(IReadOnlyList<Package> sold)
    {
        if (_userManager.IsSettingOn(EnableWaitGamingServices, usual: true))
            while (!_gamingServicesManager.IsReady()) yield return null;
        _store.Start(sold, this);
    }

    /// <summary>Nobody pays before the disk knows for what: if the game is killed then, the next start has to give it.</summary>
    private void PayWhenSaved(string productId) => _dataManager.SyncData(true, isStored =>
    {
        if (isStored) _store.Buy(productId);
        else OnPurchaseFailed(productId, PurchaseFailureReason.Unknown, "The order can't be saved");
    });

    /// <summary>A package may have left the shop, or have changed, since it was ordered.</summary>
    private Package? FindPackage(WispPaymentWaitingOrderData? order, string productId) =>
        (order == null ? null : OrderBook.GetOrderedPackage(order)) ?? _catalogue.GetPackageByStoreRefId(productId);

    private void Complete(StorePurchase purchase, Package package, int orderId)
    {
        var product = _store.Find(purchase.ProductId) ?? package.StoreVendorInfo;
        if (!_records.IsDelivered(purchase.TransactionId)
            && !GivePackageItems(orderId, package, (double)(product?.LocalizedPrice ?? 0), product?.IsoCurrencyCode,
                purchase.TransactionId))
        {
            FailCurrent(purchase.ProductId);
            return;
        }
        ConfirmStorePurchase(purchase, orderId);
        StartRoutine(ExpectLetter());
    }

    private void ConfirmStorePurchase(StorePurchase purchase, int? orderId) => _dataManager.SyncData(true, isStored =>
    {
        if (!isStored) return;
        _store.Confirm(purchase);
        if (orderId is { } id) _orderBook.UpdateRemoteOrderStatus(id, OrderStatus.Settled, null);
    });

    /// <summary>The backend tells by a letter that the order is over.</summary>
    private IEnumerator ExpectLetter()
    {
        yield return Wait.Seconds(SecondsUntilLetter);
        _messageManager.CheckMessages();
    }

    /// <summary>
    /// Once the store has delivered what waited there, no order of an earlier run stays open, but for what was paid and can't be given yet.
    /// </summary>
    private IEnumerator LookAtOldOrders()
    {
        var old = _orderBook.All;
        yield return Wait.Frames(FramesForDeliveries + 1);
        _orderMessages.Listen(this);
        foreach (var order in old.Where(order => _orderBook.All.Contains(order)))
        {
            var isSettled = order.OrderStatus == (int)LocalOrderStatus.Settled;
            if (!isSettled && IsWaitingAtStore(order.PackageRefId)) continue;
            _orderBook.UpdateRemoteOrderStatus(
                order.OrderId, isSettled ? OrderStatus.Settled : OrderStatus.Cancelled, isSettled ? null : "Nobody has paid",
                () => _orderBook.DeleteLocalOrderInfo(order.OrderId));
        }
    }

    private bool IsWaitingAtStore(string? productId) => _store.GetPending().Any(purchase => purchase.ProductId == productId);

    /// <summary>Unless the player waits for something else: the store may deliver what they bought long ago.</summary>
    private void FailCurrent(string productId)
    {
        if (_current is not { } package || package.StoreReferenceId != productId) return;
        _current = null;
        Announce(new PaymentFailSignal(package));
    }

    private void Announce<T>(T signal, Package? package, string failure) where T : notnull
    {
        try
        {
            _signalBus.Fire(signal);
        }
        catch (Exception e)
        {
            LogError(failure, nameof(Announce), (package == null ? [] : CreateLogExtra(-1, package)).AppendExceptionExtra(e));
        }
    }

    private static void Log(string message, LogPriority priority, string method, Dictionary<string, object?> extra) =>
        LogManager.sendLogEvent(message, priority, nameof(PaymentManager), method, extra);

    private static void LogError(string message, string method, Dictionary<string, object?> extra) =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(PaymentManager), method, extra);
}
