using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Program.State;

/// <summary>
/// Tells the player that the backend is out of reach or doesn't let them in. Also hands on from when a blocked game counts as hung.
/// </summary>
public sealed class GameStateListener : Component
{
    private const int DefaultLateDisconnectSeconds = 30;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    private bool _disconnected;

    protected override void OnStart()
    {
        Listen<ConnectionLostSignal>(OnConnectionLost);
        Listen<OfflineErrorSignal>(OnOfflineError);
        Listen<UnknownPermissionErrorSignal>(OnRefused);
        Listen<LockedUserSignal>(OnUserLocked);
        Listen<BannedUserSignal>(OnUserBanned);
        Listen<UserOptOutSignal>(OnUserOptOut);
        Listen<SettingsUpdatedSignal>(OnSettingsUpdated);
    }

    private void OnConnectionLost(ConnectionLostSignal signal)
    {
        if (DiskFullPopup.IsFired) return; // the backend on this machine needs room as well, and that window says what to do
        var patience = _userManager.getSettings(ServerNumbers.SecondsToLossNotice).ParseOrDefault(DefaultLateDisconnectSeconds);
        if (_disconnected || signal.Seconds < patience) return;
        _disconnected = TellNoConnection("WispDisconnect", "OnWispDisconnect");
    }

    private void OnOfflineError() => TellNoConnection("Offline", nameof(OnOfflineError), mayGoOn: _userManager.IsReady());

    /// <param name="reason">For the log.</param>
    /// <param name="source">Under which the log knows this message and the restart.</param>
    /// <param name="mayGoOn">See <see cref="NoConnectionQuestion"/>.</param>
    /// <returns>As <see cref="Tell"/>.</returns>
    private bool TellNoConnection(string reason, string source, bool mayGoOn = false)
    {
        LogManager.sendLogErrorEvent("No connection error: " + reason, methodName: source, extra: _connectionManager.GetExtra());
        return Tell(new NoConnectionQuestion(() => _quitHelper.RestartGame("Preloader." + source), mayGoOn)
        { ComesUntilGameEnds = !mayGoOn });
    }

    /// <summary>Whoever has played here before goes on alone.</summary>
    private void OnRefused()
    {
        const string Texts = "ui.popup.confirmation.refused.";
        Tell(_userManager.IsReady()
            ? new ConfirmationPopupData(Texts + "title", Texts + "definition", null, "ui.popup.generic.text.ok", null)
            : new ConfirmationPopupData(
                Texts + "title", Texts + "definition", null, NoConnectionQuestion.TryAgainKey,
                () => _quitHelper.RestartGame("Preloader.OnRefused")));
    }

    private void OnUserLocked() => Tell(new ConfirmationPopupData(
        "ui.popup.confirmation.user.locked.title", "ui.popup.confirmation.user.locked.definition", null,
        "ui.popup.confirmation.user.locked.quit", () => _quitHelper.QuitGame("UserLocked"))
    { ComesUntilGameEnds = true });

    /// <summary>The player may be answering another question just now, and then this message comes after it.</summary>
    /// <returns>False: it can't be shown now.</returns>
    private bool Tell(ConfirmationPopupData message)
    {
        message.ComesByItself = true;
        var isOpen = _popupManager.GetActivePopup<ConfirmationPopup>()?.Data.Title == message.Title;
        return isOpen || _popupManager.ShowOrQueue(message);
    }

    private void OnUserBanned() => _popupManager.Show(new PopupData(nameof(BannedPopup)));

    private void OnUserOptOut()
    {
        _popupManager.Show(new PopupData(nameof(OptOutPopup)));
        Preferences.Set("DataOptOut", Timestamp.GetServerTimeInSeconds());
    }

    private void OnSettingsUpdated()
    {
        var threshold = _userManager.getSettings(ServerNumbers.FreezeThreshold).ParseOrDefault(-1);
        if (threshold != -1) NativeStabilitySettingsHelper.UpdateANRThreshold(threshold);
    }
}
