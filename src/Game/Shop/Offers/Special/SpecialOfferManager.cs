using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Special;

/// <summary>
/// Baskets and whatever else is put before the player one by one. An offer comes when it is its turn, stays until it is bought or its
/// time runs out, and rests then; only those of events may come again at once. Without a time in which it may show itself it waits until
/// somebody looks for it.
/// </summary>
public sealed class SpecialOfferManager : Manager, ITimerSubscriber, IDataResettable
{
    private const string TIMER_GROUP_NAME = "SpecialOfferManager";
    private const string TIMER_LIFETIME_PREFIX = "LifeTime";
    private const string TIMER_SHOW_LIFETIME_PREFIX = "ShowLifeTime";
    private const string TIMER_SEPARATOR = "*";
    private const string MAX_ACTIVE_SPECIAL_OFFER_COUNT_KEY = "Max.Active.Special.Offer.Count";

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly Introductions _introductions = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly PaymentSessionTracker _paymentSessionTracker = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly SpecialOfferChoice _choice = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private SpecialOffersModel _specialOffersModel = new();
    private int _maxActiveSpecialOfferCount;

    protected override bool IsUseAssetLoader => false;

    private static long Now => Timestamp.GetServerTimeInSeconds();

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_dataManager, _timerManager, _paymentManager, _configurationManager, _requirementsHandlersManager];

    /// <summary>The catalogue has changed: what is no longer in it, or no longer for this player, goes.</summary>
    public void UpdatePackages()
    {
        _choice.CachePackages();
        CheckActiveOffersValidity();
        RefreshUnfinishedTimers();
    }

    public bool IsAnyOfferActive() => _specialOffersModel.ActiveOffersRefIds.Count > 0;
    public bool IsAnyTimeLimitedOfferActive() => ActiveOffers.Any(SpecialOfferChoice.IsTimeLimited);
    public bool IsOfferActive(string refId) => _specialOffersModel.ActiveOffersRefIds.Contains(refId);
    public bool IsOfferReady(Offer offer) => _choice.IsOfferReady(offer, _specialOffersModel);
    public IReadOnlyList<Offer> AllSpecialOffersPackages() => _choice.All;
    public List<Offer> GetAvailableOffers() => _choice.GetAvailableOffers(_specialOffersModel);
    public SpecialOffersModel GetSpecialOffersModel() => _specialOffersModel;

    /// <summary>Those of events first, the newest at the top; then the others as they came.</summary>
    public List<Offer> GetActiveSpecialOffers()
    {
        var offers = new List<Offer>();
        foreach (var offer in SoldOffers)
        {
            if (SpecialOfferChoice.IsEventOffer(offer)) offers.Insert(0, offer);
            else offers.Add(offer);
        }
        return offers;
    }

    /// <summary>What the button of the screen opens.</summary>
    public List<Offer> GetActiveHudSpecialOffers() => GetActiveSpecialOffers().FindAll(offer => offer.Package.Attributes.IsHudOffer);

    /// <summary>What stands in the bank, in the order in which it came.</summary>
    public List<Package> GetActiveBankSpecialOffers() =>
        [.. SoldOffers.Where(offer => offer.Package.Attributes.ShowInBank).Select(offer => offer.Package)];

    /// <summary>The window that its package names.</summary>
    public static string GetSpecialOfferPopupName(Offer offer) => offer.Package.Attributes.PopupName ?? "";

    /// <summary>-1 for an offer that isn't there, 0 for one without a clock.</summary>
    public int GetActiveOfferSecondsLeft(string offerRefId) =>
        IsOfferActive(offerRefId) ? (int)_timerManager.GetSecondsToFinish(LifeTimer(offerRefId)) : -1;

    /// <summary>Lets one offer come, if it is time for one.</summary>
    public Offer? RequestNewSpecialOffer()
    {
        if (!IsReady() || GetAvailableOffers() is not { Count: > 0 } candidates) return null;
        if (!SpecialOfferChoice.IsEventOffer(candidates[0]) && IsAnyTimeLimitedOfferActive()) return null;
        var offer = candidates.GetWeightedRandom() ?? candidates.GetRandomElement()!;
        offer.Renew(_paymentManager);
        ActivateSpecialOffer(offer);
        return offer;
    }

    public void ActivateSpecialOffer(Offer offer)
    {
        var (package, history) = (offer.Package, _specialOffersModel.HistoryOf(offer.RefId));
        (history.LastActivatedTime, history.ShowCount) = (Now, 0);
        if (SpecialOfferChoice.IsEventOffer(offer))
        {
            _timerManager.StartTimer(this, LifeTimer(offer.RefId), TimeUtils.SecondsToDateTime(package.EndTime));
            TryDeactivateOldActiveHudEventOffers();
        }
        else if (package.LifeTime > 0) _timerManager.StartTimer(this, LifeTimer(offer.RefId), package.LifeTime, isRepeating: false);
        if (package.Attributes.ShowLifeTime > 0)
            _timerManager.StartTimer(this, ShowTimer(offer.RefId), package.Attributes.ShowLifeTime, isRepeating: false);

        Offer.Log(LogConstants.SPECIAL_OFFER_ACTIVATED, package);
        _specialOffersModel.ActiveOffersRefIds.Add(offer.RefId);
        Save();
        _signalBus.Fire(new SpecialOfferActivatedSignal(offer.RefId));
    }

    public void TryShowAllActiveOffer()
    {
        foreach (var offer in ActiveOffers.ToList()) TryShowSpecialOffer(offer);
    }

    /// <summary>Opens it by itself, if it still may do so, and the player wants offers and doesn't know their window yet.</summary>
    public void TryShowSpecialOffer(Offer offer)
    {
        if (!IsReady() || !_gemOffers.AreOn || !IsOfferActive(offer.RefId)) return;
        var package = offer.Package;
        if (!package.Attributes.IsHudOffer) return; // the window shows only what its button does
        if (!_specialOffersModel.SpecialOfferHistory.TryGetValue(offer.RefId, out var history))
        {
            LogError(
                $"The offer which you are trying to show {offer.RefId} is active but has no history data!", nameof(TryShowSpecialOffer));
            return;
        }
        if (history.LastShownTime <= Now && Now < history.LastShownTime + (long)package.Attributes.PopupCooldown) return;
        if (package.MaxShowUpUser > 0 && history.ShowCount > package.MaxShowUpUser) return;
        if (!_timerManager.IsTimerExist(ShowTimer(offer.RefId)) || !ShowSpecialOfferPopup(offer)) return;

        history.LastShownTime = Now;
        history.ShowCount++;
        Save();
    }

    /// <returns>False: the player knows the window, or has it open. Later offers only lie in their place.</returns>
    public bool ShowSpecialOfferPopup(Offer offer) => _introductions.Queue(WindowWith(offer));

    /// <summary>Makes room for one more offer of an event: the least important goes, and of equals the oldest.</summary>
    public void TryDeactivateOldActiveHudEventOffers()
    {
        var current = GetActiveHudSpecialOffers().FindAll(SpecialOfferChoice.IsEventOffer);
        var tooMany = current.Count - _maxActiveSpecialOfferCount + 1;
        if (tooMany < 1) return;
        foreach (var offer in current.OrderByDescending(offer => offer.GetPriority()).TakeLast(tooMany).Reverse())
            DeactivateOffer(offer.RefId, true);
        _signalBus.Fire<SpecialOfferWithdrawnSignal>();
    }

    public void TryDeactivateActiveHudEventOffer()
    {
        if (GetActiveHudSpecialOffers() is not [var first, ..] || !SpecialOfferChoice.IsEventOffer(first)) return;
        DeactivateOffer(first.RefId, true);
        _signalBus.Fire<SpecialOfferWithdrawnSignal>();
    }

    /// <summary>Tells nobody that it is gone: whoever calls this says why, with a signal.</summary>
    /// <param name="offerRefId">Which one.</param>
    /// <param name="reject">The player didn't want it: others come first next time.</param>
    public void DeactivateOffer(string offerRefId, bool reject)
    {
        if (!_specialOffersModel.ActiveOffersRefIds.Remove(offerRefId))
        {
            LogManager.sendLogWarningEvent(
                offerRefId + " is not exist in active special offers", LogPriority.NORMAL, nameof(SpecialOfferManager),
                nameof(DeactivateOffer));
            return;
        }
        if (reject) _specialOffersModel.RejectedOffers.Add(offerRefId);
        DeleteTimers(offerRefId);
        Save();
    }

    /// <summary>For the makers: whatever it asks for, and however well they know its window.</summary>
    public void IgnoreRequirementsAndActivateOffer(string refId, bool show)
    {
        if (_choice.Find(refId) is not { } offer || IsOfferActive(refId)) return;
        ActivateSpecialOffer(offer);
        if (!show) return;
        _popupManager.RemoveAllPopupTypeFromQueue<MultipleOfferPopup>(); // the new one shows all of them
        _popupManager.Queue(WindowWith(offer));
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        var key = identifier.KeyName;
        if (key.StartsWith(TIMER_SHOW_LIFETIME_PREFIX, StringComparison.Ordinal)) return;
        LogManager.LogAction(LogConstants.SPECIAL_OFFER_TIME_ENDED, extra: new Dictionary<string, object?> { ["offerRefId"] = key });
        var refId = key[(key.LastIndexOf(TIMER_SEPARATOR, StringComparison.Ordinal) + 1)..];
        DeactivateOffer(refId, reject: true);
        _signalBus.Fire(new SpecialOfferTimerEndSignal(refId));
    }

    public IEnumerator ResetData()
    {
        _specialOffersModel.Clear();
        Save();
        yield break;
    }

    public override void LoadData() => _specialOffersModel = Record is { } record ? new(record) : new();

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        _specialOffersModel.WriteTo(record);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SPECIALOFFERS, record, isImmediate);
    }

    public override void Dispose()
    {
        base.Dispose();
        _timerManager.UnbindGroup(TIMER_GROUP_NAME);
    }

    protected override IEnumerator InitializeManager()
    {
        _maxActiveSpecialOfferCount = _configurationManager.GetIntConfiguration(MAX_ACTIVE_SPECIAL_OFFER_COUNT_KEY, 3);
        LoadData();
        UpdatePackages();
        SetManagerReady();
        Save();
        Listen<PaymentSuccessSignal>(signal => NotePurchase(signal.Package));
        Listen<OnlinePackagesReceivedSignal>(UpdatePackages);
        Listen<GemOffersSwitchedSignal>(DropNeedlessWindow);
        Listen<SpecialOfferBoughtSignal>(DropNeedlessWindow);
        Listen<SpecialOfferTimerEndSignal>(DropNeedlessWindow);
        Listen<SpecialOfferWithdrawnSignal>(DropNeedlessWindow);
        _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP_NAME);

        // The store has delivered what was bought before the game ended.
        foreach (var name in _paymentSessionTracker.RecordedPurchasedPackages)
            if (_paymentManager.GetPackage(name, includeLimitReached: true) is { } package) NotePurchase(package);
        yield break;
    }

    private WispSpecialOffersData? Record => _dataManager.GetData<WispSpecialOffersData>(WispDataConstants.WISPDATA_KEYWORD_SPECIALOFFERS);

    private IEnumerable<Offer> ActiveOffers => _specialOffersModel.ActiveOffersRefIds.Select(_choice.Find).OfType<Offer>();

    /// <summary>Without those that the player has just had as often as they may.</summary>
    private IEnumerable<Offer> SoldOffers => ActiveOffers.Where(offer => offer.Renew(_paymentManager));

    /// <summary>
    /// It may have waited long for a moment of rest. Whoever wants no offers by then isn't shown any, and with none left it would close at
    /// once and count as seen.
    /// </summary>
    private void DropNeedlessWindow()
    {
        if (!_gemOffers.AreOn || GetActiveHudSpecialOffers().Count == 0) _popupManager.RemoveAllPopupTypeFromQueue<MultipleOfferPopup>();
    }

    private MultipleOfferPopupData WindowWith(Offer offer) => new(GetActiveHudSpecialOffers(), offer);

    private static TimerIdentifier LifeTimer(string refId) => new(TIMER_GROUP_NAME, TIMER_LIFETIME_PREFIX + TIMER_SEPARATOR + refId);
    private static TimerIdentifier ShowTimer(string refId) => new(TIMER_GROUP_NAME, TIMER_SHOW_LIFETIME_PREFIX + TIMER_SEPARATOR + refId);

    private void DeleteTimers(string refId)
    {
        _timerManager.DeleteTimer(LifeTimer(refId));
        _timerManager.DeleteTimer(ShowTimer(refId));
    }

    private void CheckActiveOffersValidity()
    {
        var active = _specialOffersModel.ActiveOffersRefIds;
        var before = active.Count;
        foreach (var refId in active.AsEnumerable().Reverse().ToList())
        {
            if (_choice.Find(refId) is not { } offer || !_choice.ArePackageRequirementsMet(offer)) Withdraw(refId);
            else if (SpecialOfferChoice.IsTimeLimited(offer) && !_timerManager.IsTimerExist(LifeTimer(refId)))
                TryFixMissingOfferTimer(offer);
            else if (SpecialOfferChoice.IsEventOffer(offer) && !SpecialOfferChoice.IsInItsTime(offer)) Withdraw(refId);
        }
        if (active.Count == before) return;
        Save();
        _signalBus.Fire<SpecialOfferWithdrawnSignal>();

        void Withdraw(string refId)
        {
            active.Remove(refId);
            DeleteTimers(refId);
        }
    }

    private void TryFixMissingOfferTimer(Offer offer)
    {
        var (package, history) = (offer.Package, _specialOffersModel.HistoryOf(offer.RefId));

        // Many are never shown by themselves; their time began when they came.
        var begin = Math.Max(history.LastShownTime, history.LastActivatedTime);
        var end = SpecialOfferChoice.IsEventOffer(offer) ? package.EndTime : begin + (long)package.LifeTime;
        if (Now >= end)
        {
            DeactivateOffer(offer.RefId, reject: true);
            return;
        }
        LogManager.sendLogWarningEvent(
            "Fixing missing TimeEntry for special offer", LogPriority.NORMAL, nameof(SpecialOfferManager), nameof(TryFixMissingOfferTimer),
            new Dictionary<string, object?>
            {
                ["offerNo"] = offer.RefId,
                ["offerBeginDate"] = Sortable(begin),
                ["offerEndDate"] = Sortable(end)
            });
        _timerManager.StartTimer(this, LifeTimer(offer.RefId), TimeUtils.SecondsToDateTime(end));

        static string Sortable(long time) => TimeUtils.SecondsToDateTime(time).ToString("s", CultureInfo.InvariantCulture);
    }

    /// <summary>The catalogue may name another end than it did when the offer came.</summary>
    private void RefreshUnfinishedTimers()
    {
        foreach (var offer in _choice.All.Where(offer => offer.Package.EndTime > Now
            && _timerManager.IsTimerExist(LifeTimer(offer.RefId))).ToList())
            _timerManager.StartTimer(this, LifeTimer(offer.RefId), TimeUtils.SecondsToDateTime(offer.Package.EndTime));
    }

    private void NotePurchase(Package package)
    {
        if (package.Category is not (SpecialOfferChoice.SpecialOffers or SpecialOfferChoice.EventOffers)) return;
        var refId = package.AppReferenceId ?? "";
        if (!_specialOffersModel.SpecialOfferHistory.ContainsKey(refId))
            LogError($"Bought Special Offer {refId} has no history!", "OnPaymentSuccess");
        var history = _specialOffersModel.HistoryOf(refId);
        history.LastActivatedTime = history.LastShownTime = history.LastBuyTime = Now;
        history.BuyCount++;

        // What was paid for may arrive when the offer has long gone.
        if (IsOfferActive(refId)) DeactivateOffer(refId, reject: false);
        Save();
        Offer.Log(LogConstants.SPECIAL_OFFER_BUY, package);
        _signalBus.Fire(new SpecialOfferBoughtSignal(refId));
    }

    private static void LogError(string message, string method) =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(SpecialOfferManager), method);
}
