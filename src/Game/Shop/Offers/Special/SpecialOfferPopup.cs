using BrindleCove.Game.Shop.Offers.Popup;

namespace BrindleCove.Game.Shop.Offers.Special;

/// <inheritdoc/>
public sealed class SpecialOfferPopupData(string popupName, Offer offer) : OfferPopupData(popupName, offer);

/// <summary>An offer on a tab of <see cref="MultipleOfferPopup"/>. Whatever closes it closes the whole window.</summary>
public sealed class SpecialOfferPopup : OfferPopup
{
    [Inject] private readonly SpecialOfferManager _specialOfferManager = null!;

    public ClockParts Timer { get; set; } = null!; // set by the template

    /// <summary>Even while a purchase is under way, since the offer's time may run out then.</summary>
    public override void Close() => Leave();

    protected override void RefreshUI()
    {
        base.RefreshUI();
        var seconds = _specialOfferManager.GetActiveOfferSecondsLeft(Data.Offer.RefId);
        Timer.Root.Object.SetActive(seconds > 0);
        if (seconds > 0) Timer.Count(seconds);
    }

    protected override void Leave()
    {
        if (PopupManager.GetActivePopup(Data.Name) == this) base.Leave(); // on no tab: a package has named the wrong window
        else if (PopupManager.GetActivePopup<MultipleOfferPopup>() is { IsClosing: false } container) PopupManager.Hide(container);
    }
}
