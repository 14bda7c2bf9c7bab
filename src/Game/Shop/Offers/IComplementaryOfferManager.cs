using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Shop.Offers;

/// <summary>Offers what the player just lacked.</summary>
public interface IComplementaryOfferManager
{
    void RequestOffer(IReadOnlyList<ExchangeData> requirements);
}
