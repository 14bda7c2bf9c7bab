using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Core.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Present;

/// <summary>Presents that come in the moment in which they are of use: when the energy is gone, or somebody has found a parcel.</summary>
public sealed class PopOfferManager : Manager, ITimerSubscriber
{
    public const string Category = "PopOffer";
    private const string TIMER_GROUP = "PopOffer";
    private const string ENERGY_TIMER_KEY = "Energy-Timer";
    private const string OwedTimerKey = "Owed";
    private const int SecondsOwed = 30 * 86400;

    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private readonly List<Offer> _energyOffers = [];
    private readonly Dictionary<string, Offer> _popOffersDict = [];
    private readonly Dictionary<string, Offer> _mapItemSubTypeOfferDict = [];
    private IReadOnlyList<Package> _allPopOffers = [];
    private int _energyOfferDefaultCooldown;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_paymentManager, _popupManager, _requirementsHandlersManager, _timerManager, _configurationManager];

    public Offer? GetPopOffer(string appRefId) => _popOffersDict.GetValueOrDefault(appRefId);
    public bool IsPopOfferExist(string appRefId) => _popOffersDict.ContainsKey(appRefId);
    public IReadOnlyList<Package> GetAllPopOffers() => _allPopOffers;

    public List<Offer> GetAvailableEnergyOffers() => _energyOffers.FindAll(offer =>
        IsEnergyPackageCooldownEnd(offer.Package) && _requirementsHandlersManager.AreAllRequirementsMet(offer.RefId, offer.Package.Requirements));

    public TimerIdentifier GetEnergyPackageCooldownIdentifier(Package energyPackage) => new(TIMER_GROUP, $"{ENERGY_TIMER_KEY}_{energyPackage.AppReferenceId}");
    public bool IsEnergyPackageCooldownEnd(Package energyPackage) => !_timerManager.IsTimerExist(GetEnergyPackageCooldownIdentifier(energyPackage));

    /// <summary>Reads the catalogue anew.</summary>
    public void UpdatePackages()
    {
        _allPopOffers = _paymentManager.GetPackages(Category);
        _energyOffers.Clear();
        _popOffersDict.Clear();
        _mapItemSubTypeOfferDict.Clear();
        foreach (var package in _allPopOffers)
        {
            var offer = new Offer(package);
            if (!_popOffersDict.TryAdd(offer.RefId, offer)) continue;
            if (package.Attributes.OnEnergyFinished) _energyOffers.Add(offer);
            foreach (var subType in (package.Attributes.MapItems ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries)) AddToMapItem(subType, offer);
        }
    }

    /// <summary>A rest that is over needs nobody: its timer is gone.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }

    public override void Dispose()
    {
        base.Dispose();
        _timerManager.UnbindGroup(TIMER_GROUP);
    }

    protected override IEnumerator InitializeManager()
    {
        _energyOfferDefaultCooldown = _configurationManager.GetIntConfiguration("popoffer.energy.cooldown", 900);
        UpdatePackages();
        _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP);
        Listen<MapItemRemoveProcessEndedSignal>(OnMapItemRemoved);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal is { Type: ExchangeType.Score, SubType: ScoreType.Energy, Current: 0 }) OnEnergyFinished();
        });
        Listen<PaymentSuccessSignal>(signal =>
        {
            if (signal.Package.Category != Category) return;
            Log(LogConstants.POP_OFFER_BUY, signal.Package);
            _timerManager.DeleteTimer(OwedOf(signal.Package));
        });
        Listen<PopupHideStartedSignal>(signal =>
        {
            if (signal.Popup is PopOfferPopup { Data.Offer.Package: var package }) _timerManager.DeleteTimer(OwedOf(package));
        });
        Listen<MainSceneVisibleSignal>(ShowOwed);
        Listen<OnlinePackagesReceivedSignal>(UpdatePackages);
        SetManagerReady();
        yield break;
    }

    private void AddToMapItem(string subType, Offer offer)
    {
        if (_mapItemSubTypeOfferDict.TryAdd(subType, offer)) return;
        LogManager.sendLogErrorEvent(
            "MapItem defined in more than one package!", LogPriority.HIGH, nameof(PopOfferManager), "InitMapItemRelatedOffers",
            new Dictionary<string, object?> { ["Offer 1"] = _mapItemSubTypeOfferDict[subType].RefId, ["Offer 2"] = offer.RefId });
    }

    /// <summary>What was only tried or paid in part still lies there, and would give its present again.</summary>
    private void OnMapItemRemoved(MapItemRemoveProcessEndedSignal signal)
    {
        if (signal.IsCompletelyRemoved && signal.MapItem.Definition is { } item && item.ItemType.IsOfferItem()
            && _mapItemSubTypeOfferDict.TryGetValue(item.ItemSubType ?? "", out var offer)) Show(offer);
    }

    private void OnEnergyFinished()
    {
        if (GetAvailableEnergyOffers().GetMostPrioritised() is not [var offer, ..] || _paymentManager.RefreshPackage(offer.Package) is not { } package) return;
        offer.Package = package;
        var cooldown = package.Attributes.Cooldown is > 0 and var own ? own : _energyOfferDefaultCooldown;
        _timerManager.StartTimer(this, GetEnergyPackageCooldownIdentifier(package), cooldown, isRepeating: false);
        Show(offer);
    }

    private void Show(Offer offer)
    {
        Log(LogConstants.POP_OFFER_ACTIVATED, offer.Package);
        _timerManager.StartTimer(this, OwedOf(offer.Package), SecondsOwed, isRepeating: false);
        Queue(offer);
    }

    /// <summary>Whoever ended the game in front of a present finds it again: what brought it is gone for good.</summary>
    private void ShowOwed()
    {
        foreach (var offer in _popOffersDict.Values.Where(offer => _timerManager.IsTimerExist(OwedOf(offer.Package))))
        {
            var popup = offer.Package.Attributes.PopupName ?? "";
            if (!_popupManager.IsOpen(popup) && !_popupManager.IsInQueue(popup)) Queue(offer);
        }
    }

    private void Queue(Offer offer) => _popupManager.Queue(new OfferPopupData(offer.Package.Attributes.PopupName ?? "", offer));

    /// <summary>Runs in the save from the moment a present comes until it is taken or left.</summary>
    private static TimerIdentifier OwedOf(Package package) => new(TIMER_GROUP, $"{OwedTimerKey}_{package.AppReferenceId}");

    private static void Log(int action, Package package) =>
        LogManager.LogAction(action, package.Id, new Dictionary<string, object?> { ["PackageId"] = package.AppReferenceId });
}
