using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <param name="popupName">How it is shown, as its package says: the name of a template.</param>
/// <param name="offer">What is offered.</param>
public class OfferPopupData(string popupName, Offer offer) : PopupData(popupName)
{
    public Offer Offer => offer;
}

/// <summary>Several offers, one on each tab.</summary>
/// <param name="offers">In the order of their tabs.</param>
/// <param name="initialOffer">The one that is seen first; none for the first of them.</param>
public sealed class MultipleOfferPopupData(IReadOnlyList<Offer> offers, Offer? initialOffer = null) : PopupData(nameof(MultipleOfferPopup))
{
    public IReadOnlyList<Offer> Offers => offers;
    public Offer? InitialOffer => initialOffer;
}
