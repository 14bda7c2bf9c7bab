/*
 * Gives OfferPopupCheat the complementary offers: their ids, the lookup by id and the popup data.
 */
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;

namespace BrindleCove.Tools.Cheats.Entries.Shop;

/// <summary>What a neighbour may bring to whoever lacks something for a ruin.</summary>
public sealed class CheatComplementaryOffers : OfferPopupCheat
{
    [Inject] private readonly ComplementaryOfferManager _complementaryOfferManager = null!;

    protected override IEnumerable<string> RefIds => _complementaryOfferManager.GetAllOffers().Select(offer => offer.RefId);
    protected override Offer? Find(string refId) => _complementaryOfferManager.GetOffer(refId);
    /// <summary>
    /// An offer without a popup name passes an empty one, and the list and last text stay empty
    /// too.
    /// </summary>
    protected override OfferPopupData DataOf(Offer offer) =>
        new ComplementaryOfferPopupData(offer.Package.Attributes.PopupName ?? "", offer, [], "");
}
