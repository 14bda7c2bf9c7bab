/*
 * Picks the package that best covers what a building still lacks and brings it to the player as a
 * present. UpdatePackages fills the list of offers, and InitializeManager reads the settings
 * before the manager reports itself ready. RequestOffer is the way in: it checks the cooldown and
 * the remote switch, lets the handler rate the offers, renews the best one, and passes it to
 * Bring. NoteNeeds later keeps waiting presents up to date.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Help;

/// <summary>
/// When somebody leaves a ruin that still lacks something, a neighbour may bring a little of it. Each of them rests afterwards.
/// </summary>
public sealed class ComplementaryOfferManager()
    : PresentBringer(IapCategoryComplementaryOffer, LogConstants.COMPLEMENTARY_OFFER_ACTIVATED, LogConstants.COMPLEMENTARY_OFFER_BUY),
    IComplementaryOfferManager
{
    public const string IapCategoryComplementaryOffer = "ComplementaryOffer";
    private const string TIMER_GROUP = IapCategoryComplementaryOffer;
    private const string BASE_TIMER_KEY = "Base";
    private const string OFFER_TIMER_KEY = "Offer";

    [Inject] private readonly ComplementaryOfferHandler _complementaryOfferHandler = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfigWrapper = null!;

    private List<Offer> _complementaryOffers = [];
    private int _baseCooldown;
    /// <summary>
    /// False until initialization has read the remote value, so RequestActive refuses before that.
    /// </summary>
    private bool _remoteAllowed;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [
            TimerManager, PaymentManager, PopupManager, _inventoryManager, _requirementsHandlersManager, _remoteConfigWrapper,
            _configurationManager,
        ];

    /// <summary>Those of low priority first.</summary>
    public IReadOnlyList<Offer> GetAllOffers() => _complementaryOffers;
    public Offer? GetOffer(string appReferenceId) => _complementaryOffers.Find(offer => offer.RefId == appReferenceId);
    public bool RemoteAllowed() => _remoteAllowed;
    public bool RequestActive() => !BaseInCooldown() && _remoteAllowed;

    public TimerIdentifier GetBaseCooldownIdentifier() => new(TIMER_GROUP, BASE_TIMER_KEY);
    /// <summary>
    /// Built from the reference id and not from the package object, so a package that is read anew
    /// keeps its cooldown.
    /// </summary>
    public TimerIdentifier GetOfferCooldownIdentifier(Package package) => new(TIMER_GROUP, $"{OFFER_TIMER_KEY}_{package.AppReferenceId}");
    /// <summary>
    /// A cooldown lasts as long as its timer exists; no end time is kept here.
    /// </summary>
    public bool BaseInCooldown() => TimerManager.IsTimerExist(GetBaseCooldownIdentifier());
    public bool OfferInCooldown(Package package) => TimerManager.IsTimerExist(GetOfferCooldownIdentifier(package));
    public bool RequirementsMet(Package package) => _requirementsHandlersManager.AreAllRequirementsMet(package);

    public override void UpdatePackages() =>
        _complementaryOffers = [.. PaymentManager.GetPackages(IapCategoryComplementaryOffer).Select(package => new Offer(package))
            .OrderBy(offer => offer.GetPriority())];

    public void RequestOffer(IReadOnlyList<ExchangeData> requirements, string building)
    {
        if (!IsReady() || !RequestActive() || requirements.Count == 0) return;
        // Renewal comes before the timers, so a package that is no longer sold costs no cooldown.
        // The next best offer is not tried in its place.
        if (!TryGetMostComplementaryOffer(requirements, out var offer) || !offer.Renew(PaymentManager)) return;
        TimerManager.StartTimer(this, GetBaseCooldownIdentifier(), _baseCooldown, isRepeating: false);
        // Uses the same length as the base cooldown. The offer has been renewed by now, so this is
        // the package as it is sold at present.
        LetRest(offer.Package, GetOfferCooldownIdentifier(offer.Package), _baseCooldown);
        Bring(new ComplementaryOfferPopupData(CardOf(offer), offer, requirements, building));
    }

    public void NoteNeeds(IReadOnlyList<ExchangeData> requirements, string building)
    {
        // Replaces the list on the card and sends no signal. The popup reads it from its data
        // whenever it works out the need again.
        foreach (var help in WaitingPresents.Cards.OfType<ComplementaryOfferPopupData>().Where(help => help.Building == building))
            help.Requirements = requirements;
    }

    protected override IEnumerable<Offer> All => _complementaryOffers;

    protected override IEnumerator InitializeManager()
    {
        _baseCooldown = _configurationManager.GetIntConfiguration("complementary.offer.cooldown", 900);
        _remoteAllowed = _remoteConfigWrapper.GetBool("complementary_offer_enabled", true);
        Begin();
        SetManagerReady();
        yield break;
    }

    private bool TryGetMostComplementaryOffer(IReadOnlyList<ExchangeData> requirements, [NotNullWhen(true)] out Offer? offer)
    {
        // A thing that is listed twice would make ToDictionary throw, so the groups come first.
        // The first amount counts and they are not added up: 3 and then 5 of the same thing give
        // 3.
        var needed = requirements.GroupBy(requirement => requirement.GetTuple())
            .ToDictionary(group => group.Key, group => group.First().Value);
        // Sorting is stable and the list runs from low priority up, so of two equal scores the
        // lower priority wins. If no score is good enough, the default tuple has a null offer, and
        // the method returns false.
        offer = _complementaryOffers
            .Where(other => CountHere(other.RefId) == 0 && !OfferInCooldown(other.Package) && RequirementsMet(other.Package))
            .Select(other => (Offer: other, Score: _complementaryOfferHandler.GetComplementarityScore(other, needed)))
            .OrderByDescending(rated => rated.Score).FirstOrDefault(rated => ComplementaryOfferHandler.ValidateScore(rated.Score)).Offer;
        return offer != null;
    }
}
