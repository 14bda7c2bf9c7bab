/*
 * Takes requests for offers and drops them, so callers can ask without checking whether offers
 * exist.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Shop.Offers;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>Nothing is offered.</summary>
public sealed class NoComplementaryOffers : StandIn<IComplementaryOfferManager>, IComplementaryOfferManager
{
    public void RequestOffer(IReadOnlyList<ExchangeData> requirements) { }
}
