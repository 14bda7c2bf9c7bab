/*
 * Turns the packages of one category into offers and brings them at two moments. When the energy
 * reaches 0, the foremost available energy offer comes as a card, and its package then has to
 * rest. When a parcel is gone from the map, its offer is noted, and its window opens once the
 * removal has ended. UpdatePackages rebuilds the lookups from the payment manager, but leaves
 * alone what has already been found.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Present;

/// <summary>Presents that come in the moment in which they are of use: when the energy is gone, or somebody has found a parcel.</summary>
public sealed class PopOfferManager() : PresentBringer(Category, LogConstants.POP_OFFER_ACTIVATED, LogConstants.POP_OFFER_BUY)
{
    /// <summary>
    /// Serves both as the category of the packages and as the group of the timers.
    /// </summary>
    public const string Category = "PopOffer";
    private const string TIMER_GROUP = Category;
    private const string ENERGY_TIMER_KEY = "Energy-Timer";

    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private readonly List<Offer> _energyOffers = [];
    private readonly Dictionary<string, Offer> _popOffersDict = [];
    private readonly Dictionary<string, Offer> _mapItemSubTypeOfferDict = [];

    /// <summary>What lies in parcels that somebody is still opening, by the id of the parcel.</summary>
    private readonly Dictionary<string, Offer> _found = new(StringComparer.Ordinal);
    /// <summary>
    /// As the payment manager gave them, so packages with a repeated id are still in here, unlike
    /// in the lookups.
    /// </summary>
    private IReadOnlyList<Package> _allPopOffers = [];
    private int _energyOfferDefaultLifeTime;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [PaymentManager, PopupManager, _requirementsHandlersManager, TimerManager, _configurationManager];

    public Offer? GetPopOffer(string appRefId) => _popOffersDict.GetValueOrDefault(appRefId);
    public bool IsPopOfferExist(string appRefId) => _popOffersDict.ContainsKey(appRefId);
    public IReadOnlyList<Package> GetAllPopOffers() => _allPopOffers;

    /// <summary>
    /// FindAll makes a new list, so callers can change the result without touching _energyOffers.
    /// </summary>
    public List<Offer> GetAvailableEnergyOffers() => _energyOffers.FindAll(offer =>
        IsEnergyPackageCooldownEnd(offer.Package) && _requirementsHandlersManager.AreAllRequirementsMet(offer.Package));

    /// <summary>
    /// Each package rests on its own: for the id "a1" the key is "Energy-Timer_a1". The check and
    /// the start of the rest must both use this identifier.
    /// </summary>
    public TimerIdentifier GetEnergyPackageCooldownIdentifier(Package energyPackage) =>
        new(TIMER_GROUP, $"{ENERGY_TIMER_KEY}_{energyPackage.AppReferenceId}");
    public bool IsEnergyPackageCooldownEnd(Package energyPackage) =>
        !TimerManager.IsTimerExist(GetEnergyPackageCooldownIdentifier(energyPackage));

    public override void UpdatePackages()
    {
        _allPopOffers = PaymentManager.GetPackages(Category);
        _energyOffers.Clear();
        _popOffersDict.Clear();
        _mapItemSubTypeOfferDict.Clear();
        foreach (var package in _allPopOffers)
        {
            var offer = new Offer(package);
            // The first package with an id wins. A later one is skipped before it can get into the
            // energy or parcel lookups, so these hold only offers that GetPopOffer knows.
            if (!_popOffersDict.TryAdd(offer.RefId, offer)) continue;
            if (package.Attributes.OnEnergyFinished) _energyOffers.Add(offer);
            // "a,,b" gives "a" and "b", and no value gives nothing. Spaces are not trimmed and
            // count as part of the name.
            foreach (var subType in (package.Attributes.MapItems ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
                AddToMapItem(subType, offer);
        }
    }

    protected override IEnumerable<Offer> All => _popOffersDict.Values;

    protected override IEnumerator InitializeManager()
    {
        _energyOfferDefaultLifeTime = _configurationManager.GetIntConfiguration("popoffer.energy.cooldown", 900);
        Begin();
        Listen<MapItemGoneSignal>(signal => OnFound(signal.Definition));
        Listen<MapItemRemoveProcessEndedSignal>(signal => OnSeen(signal.MapItem.Definition));
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal is { Type: ExchangeType.Score, SubType: ScoreType.Energy, Current: 0 }) OnEnergyFinished();
        });
        SetManagerReady();
        yield break;
    }

    private void AddToMapItem(string subType, Offer offer)
    {
        // The first offer keeps the parcel; the second is only logged, and stays available by its
        // id.
        if (_mapItemSubTypeOfferDict.TryAdd(subType, offer)) return;
        LogManager.sendLogErrorEvent(
            "MapItem defined in more than one package!", LogPriority.HIGH, nameof(PopOfferManager), "InitMapItemRelatedOffers",
            new Dictionary<string, object?> { ["Offer 1"] = _mapItemSubTypeOfferDict[subType].RefId, ["Offer 2"] = offer.RefId });
    }

    private void OnFound(MapItemDefinition item)
    {
        if (!item.ItemType.IsOfferItem() || !_mapItemSubTypeOfferDict.TryGetValue(item.ItemSubType, out var offer)) return;
        Note(offer);
        // Kept by parcel and not by kind, so several parcels can be open at once.
        _found[item.Id!] = offer;
    }

    private void OnSeen(MapItemDefinition item)
    {
        // Removing the entry makes it open once only, and things without a present are passed
        // over.
        if (_found.Remove(item.Id!, out var offer)) Open(new PopOfferPopupData(offer.Package.Attributes.PopupName ?? "", offer));
    }

    private void OnEnergyFinished()
    {
        var offers = GetAvailableEnergyOffers().FindAll(offer => CountHere(offer.RefId) == 0);
        // Only the foremost offer is tried. If it can't be renewed, nothing comes and no rest
        // begins.
        if (offers.GetMostPrioritised() is not [var offer, ..] || !offer.Renew(PaymentManager)) return;
        // The rest is set before the card comes, under the identifier that
        // IsEnergyPackageCooldownEnd looks for.
        LetRest(offer.Package, GetEnergyPackageCooldownIdentifier(offer.Package), _energyOfferDefaultLifeTime);
        Bring(new PopOfferPopupData(CardOf(offer), offer));
    }
}
