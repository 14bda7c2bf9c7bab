/*
 * Accepts a request for an offer and drops it, so the caller simply carries on.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Offers;

namespace BrindleCove.Game.StandIns;

/// <summary>Nothing is offered.</summary>
public sealed class NoComplementaryOffers : StandIn<IComplementaryOfferManager>, IComplementaryOfferManager
{
    public void RequestOffer(IReadOnlyList<ExchangeData> requirements) { }
}
