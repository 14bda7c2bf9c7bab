/*
 * Leads each purchase down one of two ways: in-game packages are paid, delivered and counted here
 * with the help of IPaymentHandler, while packages for money go to StoreSales once
 * GetIAPAvailability allows it. Failures and in-game successes are announced through StoreSales.
 * What is on sale comes from the catalogue, filled offline at the start and updated when the
 * backend answers; that answer also opens the store. Until then ListPackages asks again on each
 * connection and after each failed try.
 */
using System.Collections;
using System.Text.Json;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>
/// The front door of the shop. It is Ready as soon as it knows what there is to buy, be it from the last run; the store opens when
/// the backend has told what is sold today.
/// </summary>
public sealed class PaymentManager : Service, IPaymentManager
{
    private const string PAYMENT_SETTINGS_KEY = "PaymentSettings";
    private const float SecondsToNextTry = 60;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly TestGroupManager _testGroupManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly PackageCatalogue _catalogue = null!;
    [Inject] private readonly PaymentRecords _records = null!;
    [Inject] private readonly StoreSales _storeSales = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// Both flags are false until InitializeManager has read the settings.
    /// </summary>
    private PaymentSettings _paymentSettings = new();
    /// <summary>
    /// True from a request until its answer or error, so that a connection in between doesn't send
    /// a second one.
    /// </summary>
    private bool _isInitializing;
    /// <summary>
    /// The wait after a failed request. ListPackages stops it, so that a new connection and the
    /// timer don't both ask.
    /// </summary>
    private Routine? _nextTry;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_connectionManager, _userManager, _dataManager, _messageManager, _paymentHandler, _testGroupManager];

    /// <summary>The store has started.</summary>
    public bool IsInAppPaymentReady => _storeSales.IsStarted;

    /// <summary>It can't start in this run.</summary>
    public bool IsInAppPaymentDisabled => InitFailReason != null;
    public StoreInitializationFailureReason? InitFailReason => _storeSales.InitFailReason;

    /// <summary>
    /// The first obstacle wins, so the order matters: this manager, the settings, a store that
    /// failed for good, the connection, and last a store still starting. Offline with a store not
    /// yet started therefore gives NoConnection.
    /// </summary>
    public IAPAvailability GetIAPAvailability()
    {
        if (!ServiceState.IsTerminalState()) return IAPAvailability.InitializingManager;
        if (!IsReady()) return IAPAvailability.ManagerFailed;
        if (!_paymentSettings.PaymentEnabledAndroid) return IAPAvailability.StoreFailPurchasingUnavailable;
        // Reasons 0 to 3 map to four successive members of IAPAvailability, and higher ones share
        // the last: reason 1 gives the first member plus 1, reason 5 gives it plus 3. The members
        // must keep their order for this.
        if (InitFailReason is { } reason) return IAPAvailability.StoreFailPurchasingUnavailable + Math.Min((int)reason, 3);
        return _connectionManager.InternetStatus switch
        {
            InternetReachability.Checking => IAPAvailability.CheckingConnection,
            InternetReachability.NoInternet => IAPAvailability.NoConnection,
            _ => IsInAppPaymentReady ? IAPAvailability.Available : IAPAvailability.InitializingStore,
        };
    }

    public void BuyPackage(Package package)
    {
        // In-game packages need neither store nor connection, so they branch off before the
        // availability check.
        if (package.IsInGame)
        {
            BuyInGame(package);
            return;
        }
        if (GetIAPAvailability() is var availability and not IAPAvailability.Available)
        {
            LogManager.sendLogErrorEvent(
                "IAP system is not in proper state.", LogPriority.HIGH, nameof(PaymentManager), nameof(BuyPackage),
                new Dictionary<string, object?> { ["iapAvailability"] = availability.ToString() });
            // The purchase still gets its answer, so that whoever listens for the result isn't
            // left waiting.
            _storeSales.Announce(new PaymentFailSignal(package));
            return;
        }
        _storeSales.Buy(package);
    }

    /// <summary>
    /// Null stands for an unknown id as well as for a package bought as often as allowed;
    /// includeLimitReached lifts only the second. An empty id throws.
    /// </summary>
    public Package? GetPackage(string appReferenceId, bool includeLimitReached = false)
    {
        if (string.IsNullOrEmpty(appReferenceId)) throw new ArgumentException("appReferenceId must be defined", nameof(appReferenceId));
        return _catalogue.GetPackageByAppRefId(appReferenceId) is { } package
            && (includeLimitReached || !_records.IsLimitReached(package)) ? package : null;
    }

    public IReadOnlyList<Package> GetPackages(string category, bool includeLimitReached = false)
    {
        if (string.IsNullOrEmpty(category)) throw new ArgumentException("Category filter cannot be empty", nameof(category));
        // Builds a new list at each call, with buy limits as they stand now; a later purchase
        // doesn't change a list already handed out.
        return [.. _catalogue.Packages.Where(package => package.Category == category
            && (includeLimitReached || !_records.IsLimitReached(package)))];
    }

    public int GetTotalPayment() => _records.TotalPayment;
    public long? GetLastPaymentTime() => _records.LastPaymentTime;

    /// <summary>
    /// Harmless if OnPackagesReceived has already removed the handler.
    /// </summary>
    public override void Dispose() => _userManager.OnWispConnect -= ListPackages;

    protected override IEnumerator InitializeManager()
    {
        _paymentSettings = ReadSettings();
        // Subscribed before the status is checked, so that a connection made later still leads to
        // a request.
        _userManager.OnWispConnect += ListPackages;
        // Without a list from an earlier run the manager stays unready until OnPackagesReceived.
        if (_catalogue.LoadOffline()) SetManagerReady();
        if (_userManager.PelkoStatus != PelkoStatus.Online) yield break;
        LogManager.sendLogEvent(
            "Pelko online, initializing", LogPriority.NORMAL, nameof(PaymentManager), nameof(InitializeManager));
        ListPackages();
    }

    /// <summary>Asked again at each connection, and while one lasts, until there is an answer.</summary>
    private void ListPackages()
    {
        if (_isInitializing) return;
        _isInitializing = true;
        _nextTry?.Stop();
        // The error path must clear _isInitializing first, or each later call would return at once
        // and the list would never come.
        new PackageProvider(_userManager.client!).GetPackages(OnPackagesReceived, e =>
        {
            _isInitializing = false;
            _nextTry = StartRoutine(ListLater());
            LogManager.sendLogWarningEvent("Cannot fetch wisp packages from server", LogPriority.HIGH, nameof(PaymentManager),
                nameof(ListPackages), e.GetExtra());
        });
    }

    private IEnumerator ListLater()
    {
        yield return Wait.RealSeconds(SecondsToNextTry);
        // If the connection is gone the retries end here, and the next OnWispConnect starts them
        // again.
        if (_userManager.PelkoStatus == PelkoStatus.Online && _connectionManager.InternetStatus == InternetReachability.Internet)
            ListPackages();
    }

    /// <summary>
    /// The order counts: the catalogue is updated before the manager becomes ready and the signal
    /// goes out, so that listeners find the new packages. Unsubscribing keeps later connections
    /// from asking again, and IsReady is checked because an offline list may already have made it
    /// ready.
    /// </summary>
    private void OnPackagesReceived(List<Package> packages)
    {
        _isInitializing = false;
        _userManager.OnWispConnect -= ListPackages;
        _catalogue.UpdatePackages(packages);
        if (!IsReady()) SetManagerReady();
        _signalBus.Fire<OnlinePackagesReceivedSignal>();
        _storeSales.OpenStore();
    }

    private void BuyInGame(Package package)
    {
        LogManager.LogAction(VelLogReason.PACKAGE_BUY_START, package.Id);
        LogManager.sendLogEvent(
            package.IsFree ? "Purchasing free package" : "Purchasing package with in game currency", LogPriority.NORMAL,
            nameof(PaymentManager), nameof(BuyInGame), _storeSales.CreateLogExtra(-1, package));
        // Takes the price first, then gives the goods. If the price can't be taken, nothing needs
        // returning. If a price of 50 was taken but an item can't be given, SettlePayment is false
        // and FailPayment returns the 50. Free packages go straight to SettlePayment.
        if (!package.IsFree && !_paymentHandler.MakeInGamePayment(package)) Fail(VelLogReason.PACKAGE_BUY_INSUFFICIENT);
        else if (!_paymentHandler.SettlePayment(package))
        {
            _paymentHandler.FailPayment(package);
            Fail(VelLogReason.PACKAGE_BUY_FAIL);
        }
        else
        {
            LogManager.LogAction(
                package.IsFree ? VelLogReason.PACKAGE_BUY_COMPLETE_FREE : VelLogReason.PACKAGE_BUY_COMPLETE_INGAME, package.Id);
            // Counted before the announcement, so that a listener asking GetPackage already sees a
            // limit that has been reached. The total payment doesn't change, as only money adds to
            // it.
            _records.UpdatePackageBuyCounts(package);
            _storeSales.Announce(new PaymentSuccessSignal(package, false, GetTotalPayment()));
        }

        void Fail(VelLogReason reason)
        {
            LogManager.LogAction(reason, package.Id);
            _storeSales.Announce(new PaymentFailSignal(package));
        }
    }

    /// <summary>
    /// Settings that can't be parsed leave payments switched on, so a malformed text doesn't close
    /// the shop. Only JsonException is caught; other errors go on to InitializeManager.
    /// </summary>
    private PaymentSettings ReadSettings()
    {
        try
        {
            return JsonSupport.LoadFromString<PaymentSettings>(_userManager.getSettings(PAYMENT_SETTINGS_KEY));
        }
        catch (JsonException e)
        {
            LogManager.sendLogErrorEvent(
                "Error while parsing payment settings! Returns default.", LogPriority.HIGH, nameof(PaymentManager), "GetPaymentSettings",
                new Dictionary<string, object?> { ["exception"] = e.Message });
            return new PaymentSettings { PaymentEnabledAndroid = true, PaymentEnabledIOS = true };
        }
    }

    private sealed class PaymentSettings
    {
        /// <summary>
        /// False blocks purchases for money only; BuyPackage handles in-game packages before it
        /// asks.
        /// </summary>
        public bool PaymentEnabledAndroid { get; set; }
        public bool PaymentEnabledIOS { get; set; }
    }
}
