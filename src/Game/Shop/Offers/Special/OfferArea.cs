/*
 * Draws the dock button for the active offers and opens their window. It keeps no offers itself:
 * it asks SpecialOfferManager each time, and signals tell it when to draw itself anew.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Shop.Offers.Popup;

namespace BrindleCove.Game.Shop.Offers.Special;

/// <summary>The way to the baskets, as long as there are any and the player wants to be offered some.</summary>
public sealed class OfferArea : DockButton
{
    [Inject] private readonly SpecialOfferManager _specialOfferManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    protected override bool IsReady => _specialOfferManager.IsReady() && _popupManager.IsReady();

    protected override DockLook? GetLook()
    {
        // Event offers stand first in this list, so the clock is that of the newest event offer if
        // there is one.
        if (!_gemOffers.AreOn || _specialOfferManager.GetActiveHudSpecialOffers() is not [var first, ..]) return null;
        var seconds = _specialOfferManager.GetActiveOfferSecondsLeft(first.RefId);
        // The look takes an end time, not a duration: at server time 1000 with 90 seconds left it
        // gets 1090. An offer without a clock gives 0.
        return DockLook.Now(seconds > 0 ? Timestamp.GetServerTimeInSeconds() + seconds : 0);
    }

    protected override void Begin()
    {
        Listen<SpecialOfferActivatedSignal>(RefreshView);
        Listen<SpecialOfferBoughtSignal>(RefreshView);
        Listen<SpecialOfferTimerEndSignal>(RefreshView);
        Listen<SpecialOfferWithdrawnSignal>(RefreshView);
        Listen<GemOffersSwitchedSignal>(RefreshView);
    }

    protected override void Open()
    {
        // The last offer may have gone since the button was drawn, so an empty list redraws it and
        // opens nothing.
        if (_specialOfferManager.GetActiveHudSpecialOffers() is not { Count: > 0 } offers) RefreshView();
        else if (!_popupManager.IsOpen<MultipleOfferPopup>()) _popupManager.Show(new MultipleOfferPopupData(offers));
    }
}
