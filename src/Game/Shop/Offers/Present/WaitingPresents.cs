using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Offers.Popup;

namespace BrindleCove.Game.Shop.Offers.Present;

/// <summary>Presents that come by themselves. There is room for one card at the rim: the next one comes when that is answered.</summary>
public sealed class WaitingPresents
{
    [Inject] private readonly PopupManager _popupManager = null!;

    private readonly List<OfferPopupData> _cards = [];

    /// <summary>The first one is at the rim, open, or waits until it can come there.</summary>
    public IReadOnlyList<OfferPopupData> Cards => _cards;

    /// <summary>How many of that package wait.</summary>
    public int Count(string refId) => _cards.Count(card => card.Offer.RefId == refId);

    public void Add(OfferPopupData card)
    {
        _cards.Add(card);
        if (_cards.Count == 1) _popupManager.Queue(card);
    }

    /// <summary>Does nothing if none of that package waits.</summary>
    public void Remove(string refId)
    {
        var place = _cards.FindIndex(card => card.Offer.RefId == refId);
        if (place < 0) return;
        _cards.RemoveAt(place);
        if (place == 0 && _cards.Count > 0) _popupManager.Queue(_cards[0]);
    }
}
