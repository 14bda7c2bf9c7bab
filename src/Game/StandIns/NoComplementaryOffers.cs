using BrindleCove.Framework.Data;
using BrindleCove.Game.Offers;

namespace BrindleCove.Game.StandIns;

/// <summary>Nothing is offered.</summary>
public sealed class NoComplementaryOffers : IComplementaryOfferManager
{
    public void RequestOffer(IReadOnlyList<ExchangeData> requirements) { }
}
