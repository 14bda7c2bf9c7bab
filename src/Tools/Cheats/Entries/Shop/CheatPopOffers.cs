using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Present;

namespace BrindleCove.Tools.Cheats.Entries.Shop;

/// <summary>Presents that come in the moment in which they are of use.</summary>
public sealed class CheatPopOffers : OfferPopupCheat
{
    [Inject] private readonly PopOfferManager _popOfferManager = null!;

    protected override IEnumerable<string> RefIds => _popOfferManager.GetAllPopOffers().Select(package => package.AppReferenceId ?? "");
    protected override Offer? Find(string refId) => _popOfferManager.GetPopOffer(refId);
}
