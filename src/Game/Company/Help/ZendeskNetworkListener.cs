/*
 * Closes the answers and help windows when the internet is lost, and shows the notice about the
 * connection in their place. It does nothing if neither is open, or while a letter is being
 * written.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Help.Popup;

namespace BrindleCove.Game.Company.Help;

/// <summary>Without a connection nobody can help. What the player has begun to write stays before them.</summary>
public sealed class ZendeskNetworkListener : Component
{
    [Inject] private readonly PopupManager _popupManager = null!;

    private bool _inBg;

    protected override void OnCreate() => Listen<InternetStatusChangedSignal>(signal =>
    {
        // A loss that is signalled while the game is paused is dropped, and isn't made up for on
        // return.
        if (_inBg || signal.InternetStatus != InternetReachability.NoInternet) return;
        BasePopup?[] screens = [_popupManager.GetActivePopup<AnswersPopup>(), _popupManager.GetActivePopup<ZendeskSupportPopup>()];
        if (Array.TrueForAll(screens, screen => screen == null) || _popupManager.IsOpen<WriteLetterPopup>()) return;
        // One that is closing already isn't hidden a second time.
        foreach (var screen in screens.OfType<BasePopup>().Where(screen => !screen.IsClosing)) _popupManager.Hide(screen);
        if (!_popupManager.IsOpen<NoConnectionPopup>()) _popupManager.Show(new NoConnectionPopupData(false));
    });

    protected override void OnApplicationPause(bool paused) => _inBg = paused;
}
