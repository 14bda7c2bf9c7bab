using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Shop.Offers;

/// <summary>Knows neighbours who can spare what the player lacks.</summary>
public interface IComplementaryOfferManager
{
    /// <summary>The player leaves something unfinished: somebody may come and help, but not every time.</summary>
    /// <param name="requirements">What is still to be handed over.</param>
    /// <param name="building">The sub-type of the building that it is for.</param>
    void RequestOffer(IReadOnlyList<ExchangeData> requirements, string building);

    /// <summary>Help that still waits for the player shows what it is good for now.</summary>
    /// <param name="requirements">What is still to be handed over; empty when all of it is done.</param>
    /// <param name="building">The sub-type of the building.</param>
    void NoteNeeds(IReadOnlyList<ExchangeData> requirements, string building);
}
