using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Special;

/// <summary>Knows all special offers but those that the player has had as often as they may, and which may come next.</summary>
public sealed class SpecialOfferChoice
{
    public const string SpecialOffers = "SpecialOffer";
    public const string EventOffers = "EventOffer";

    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;

    private readonly List<Offer> _allSpecialOffersPackages = [];
    private readonly Dictionary<string, Offer> _specialOffersDict = [];

    /// <summary>All special offers, those of events last.</summary>
    public IReadOnlyList<Offer> All => _allSpecialOffersPackages;

    public static bool IsEventOffer(Offer offer) => offer.Package.Category == EventOffers;

    /// <summary>The offer ends by itself, even if nobody buys it.</summary>
    public static bool IsTimeLimited(Offer offer) => IsEventOffer(offer) || offer.Package.LifeTime > 0;

    public Offer? Find(string refId) => _specialOffersDict.GetValueOrDefault(refId);

    /// <summary>Reads the catalogue anew. The first offer of a name is the one that counts.</summary>
    public void CachePackages()
    {
        _allSpecialOffersPackages.Clear();
        _specialOffersDict.Clear();
        foreach (var package in _paymentManager.GetPackages(SpecialOffers).Concat(_paymentManager.GetPackages(EventOffers)))
        {
            var offer = new Offer(package);
            if (_specialOffersDict.TryAdd(offer.RefId, offer)) _allSpecialOffersPackages.Add(offer);
        }
    }

    public bool ArePackageRequirementsMet(Offer offer) => _requirementsHandlersManager.AreAllRequirementsMet(offer.Package);

    /// <summary>The event runs for which it was made.</summary>
    public static bool IsInItsTime(Offer offer) =>
        Timestamp.GetServerTimeInSeconds() is var now && offer.Package.StartTime <= now && now < offer.Package.EndTime;

    /// <summary>It may come. Whether it was turned down before isn't looked at here.</summary>
    public bool IsOfferReady(Offer offer, SpecialOffersModel state)
    {
        if (state.ActiveOffersRefIds.Contains(offer.RefId) || !MayBeBought(offer)) return false;
        var history = state.SpecialOfferHistory.GetValueOrDefault(offer.RefId);
        if (history != null && offer.Package.Attributes.IsOneTime) return false;
        var isItsTurn = IsEventOffer(offer)
            ? IsInItsTime(offer)
            : history == null || HasRested(history, offer.Package.Attributes.ActivateCycleTime);
        return isItsTurn && ArePackageRequirementsMet(offer);
    }

    /// <summary>Asked anew: since the catalogue was read, the player may have bought the last one they can have.</summary>
    private bool MayBeBought(Offer offer) => offer.RefId != "" && _paymentManager.GetPackage(offer.RefId) != null;

    /// <summary>A time that lies ahead was noted by a wrong clock, and nobody waits for it.</summary>
    public static bool HasRested(SpecialOfferModel history, long seconds) => Timestamp.GetServerTimeInSeconds() is var now
        && (now > history.LastActivatedTime + seconds || now < history.LastActivatedTime);

    /// <summary>An event's offer goes before all others. Those that were turned down wait until no other one may come.</summary>
    public List<Offer> GetAvailableOffers(SpecialOffersModel state)
    {
        var ready = _allSpecialOffersPackages.FindAll(offer => IsOfferReady(offer, state));
        if (ready.FindAll(IsEventOffer).GetMostPrioritised() is [var best, ..]) return [best];
        var fresh = ready.FindAll(offer => !state.RejectedOffers.Contains(offer.RefId));
        if (fresh.Count > 0) return fresh.GetMostPrioritised();
        state.RejectedOffers.Clear();
        return ready.GetMostPrioritised();
    }
}
