/*
 * Waits for GoldPassEventFinishSignal and then hides whichever of three season popups is active,
 * one type after the other.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Live.Season.Popup;

namespace BrindleCove.Game.Live.Season;

/// <summary>Closes the windows of a season that is over.</summary>
public sealed class GoldPassEventSignalListener : Component
{
    [Inject] private readonly PopupManager _popupManager = null!;

    protected override void OnCreate() => Listen<GoldPassEventFinishSignal>(OnGoldPassEventFinishSignal);

    private void OnGoldPassEventFinishSignal()
    {
        Close<GoldPassPopup>();
        Close<GoldPassInfoPopup>();
        Close<GoldPassOfferPopup>();
    }

    private void Close<T>() where T : BasePopup
    {
        // No match if none is active; one already closing is left to finish, not hidden twice.
        if (_popupManager.GetActivePopup<T>() is { IsClosing: false } popup) _popupManager.Hide(popup);
    }
}
