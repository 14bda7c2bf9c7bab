/*
 * A dock button for the chain offer. GetLook decides whether it shows, until when and with which
 * number; the signals heard in Begin ask for a new look whenever something it depends on may have
 * changed. Open leads to the popup.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Shop.Offers.Chain.Popup;

namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>
/// The way to the gangway, for whoever wants to be offered something. Its badge counts the presents that lie there now.
/// </summary>
public sealed class ChainOfferArea : DockButton
{
    [Inject] private readonly ChainOfferManager _chainOfferManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly Introductions _introductions = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    protected override bool IsReady => _chainOfferManager.IsReady() && _levelManager.IsReady() && _popupManager.IsReady();

    /// <summary>
    /// Null while gem offers are off or no run is active for the player's level. In an active run
    /// the remaining time counts to its end; the cast drops fractions, so 90.7 seconds become 90.
    /// </summary>
    protected override DockLook? GetLook() => _gemOffers.AreOn && _chainOfferManager.IsActive(_levelManager.GetLevel())
        ? DockLook.Now(Timestamp.GetServerTimeInSeconds() + (long)_chainOfferManager.GetRemainingTime(),
            _chainOfferManager.GetRemainingOfferCountUntilNextPaid())
        : null;

    protected override void Begin()
    {
        Listen<ChainOfferStartSignal>(RefreshView);
        Listen<ChainOfferDataRefreshSignal>(RefreshView);
        Listen<ChainOfferFinishSignal>(RefreshView);
        Listen<ChainOfferPrimaryStageChangedSignal>(RefreshView);
        // The level counts because a run is active only from its required level on.
        Listen<LevelChangedSignal>(RefreshView);
        Listen<GemOffersSwitchedSignal>(RefreshView);
    }

    protected override void Open()
    {
        LogManager.LogAction(LogConstants.CHAIN_OFFER_CLICK);
        _introductions.End(nameof(ChainOfferPopup)); // it may not have had an occasion yet
        // A new popup is queued only if CallIn reports that it had none to call.
        if (!_popupManager.CallIn(nameof(ChainOfferPopup)))
            _popupManager.QueueOnce(new PopupData(nameof(ChainOfferPopup), PopupQueueOrders.ChainOfferPopup));
    }
}
