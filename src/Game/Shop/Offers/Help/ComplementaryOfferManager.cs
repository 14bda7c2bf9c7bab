using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Help;

/// <summary>When somebody leaves a ruin that still lacks something, a neighbour may bring a little of it. Each of them rests afterwards.</summary>
public sealed class ComplementaryOfferManager : Manager, IComplementaryOfferManager, ITimerSubscriber
{
    public const string Category = "ComplementaryOffer";
    private const string TIMER_GROUP = "ComplementaryOffer";
    private const string BASE_TIMER_KEY = "Base";
    private const string OFFER_TIMER_KEY = "Offer";

    [Inject] private readonly ComplementaryOfferHandler _complementaryOfferHandler = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfigWrapper = null!;

    private List<Offer> _complementaryOffers = [];
    private int _baseCooldown;
    private bool _remoteAllowed;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_timerManager, _paymentManager, _inventoryManager, _requirementsHandlersManager, _remoteConfigWrapper, _configurationManager];

    /// <summary>Those of low priority first.</summary>
    public IReadOnlyList<Offer> GetAllOffers() => _complementaryOffers;
    public Offer? GetOffer(string appReferenceId) => _complementaryOffers.Find(offer => offer.RefId == appReferenceId);
    public bool RemoteAllowed() => _remoteAllowed;
    public bool RequestActive() => !BaseInCooldown() && _remoteAllowed;

    public TimerIdentifier GetBaseCooldownIdentifier() => new(TIMER_GROUP, BASE_TIMER_KEY);
    public TimerIdentifier GetOfferCooldownIdentifier(Package package) => new(TIMER_GROUP, $"{OFFER_TIMER_KEY}_{package.AppReferenceId}");
    public bool BaseInCooldown() => _timerManager.IsTimerExist(GetBaseCooldownIdentifier());
    public bool OfferInCooldown(Package package) => _timerManager.IsTimerExist(GetOfferCooldownIdentifier(package));
    public bool RequirementsMet(Package package) => _requirementsHandlersManager.AreAllRequirementsMet(package.AppReferenceId ?? "", package.Requirements);

    /// <summary>Reads the catalogue anew.</summary>
    public void UpdatePackages() =>
        _complementaryOffers = [.. _paymentManager.GetPackages(Category).Select(package => new Offer(package)).OrderBy(offer => offer.GetPriority())];

    public void RequestOffer(IReadOnlyList<ExchangeData> requirements, string building)
    {
        if (!IsReady() || !RequestActive() || requirements.Count == 0) return;
        if (FindMostComplementaryOffer(requirements) is not { } offer || _paymentManager.RefreshPackage(offer.Package) is not { } package) return;
        offer.Package = package;
        _timerManager.StartTimer(this, GetBaseCooldownIdentifier(), _baseCooldown, isRepeating: false);
        _timerManager.StartTimer(
            this, GetOfferCooldownIdentifier(package), package.Attributes.Cooldown is > 0 and var own ? own : _baseCooldown, isRepeating: false);
        Log(LogConstants.COMPLEMENTARY_OFFER_ACTIVATED, package);
        _popupManager.Queue(new ComplementaryOfferPopupData(package.Attributes.PopupName ?? "", offer, requirements, building));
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
        _baseCooldown = _configurationManager.GetIntConfiguration("complementary.offer.cooldown", 900);
        _remoteAllowed = _remoteConfigWrapper.GetBool("complementary_offer_enabled", true);
        UpdatePackages();
        _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP);
        Listen<OnlinePackagesReceivedSignal>(UpdatePackages);
        Listen<PaymentSuccessSignal>(signal =>
        {
            if (signal.Package.Category == Category) Log(LogConstants.COMPLEMENTARY_OFFER_BUY, signal.Package);
        });
        SetManagerReady();
        yield break;
    }

    private Offer? FindMostComplementaryOffer(IReadOnlyList<ExchangeData> requirements)
    {
        var needed = requirements.GroupBy(requirement => requirement.GetTuple()).ToDictionary(group => group.Key, group => group.First().Value);
        var best = _complementaryOffers.Where(offer => !OfferInCooldown(offer.Package) && RequirementsMet(offer.Package))
            .Select(offer => (Offer: offer, Score: _complementaryOfferHandler.GetComplementarityScore(offer, needed)))
            .OrderByDescending(rated => rated.Score).FirstOrDefault(rated => ComplementaryOfferHandler.ValidateScore(rated.Score));
        return best.Offer;
    }

    private static void Log(int action, Package package) =>
        LogManager.LogAction(action, package.Id, new Dictionary<string, object?> { ["PackageId"] = package.AppReferenceId });
}
