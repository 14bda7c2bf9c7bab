/*
 * Compares the server time offset with a limit of three days and shows one error popup when it is
 * reached. The check waits until connection and popups are ready, then runs once at once and again
 * whenever the internet status or the offset changes. After the message has been accepted,
 * _isNotified stops all later checks.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Program.State;

/// <summary>Tells the player once that the device's clock is days off.</summary>
public sealed class TimeDifferenceListener : Component, IDisposable
{
    /// <summary>
    /// In seconds, 259200: an offset of 259199 is let pass, while 259200 and -259200 are both told.
    /// </summary>
    private const int NOTIFY_THRESHOLD = 3 * 24 * 60 * 60;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;

    private bool _isNotified;

    public void Dispose() => Timestamp.OnServerTimeOffsetChanged -= OnServerTimeOffsetChanged;

    protected override void OnStart() => StartRoutine(new IService[] { _connectionManager, _popupManager }.WaitTerminalStates(state =>
    {
        if (state != ServiceState.Ready) return;
        TimeDifferenceCheck();
        Listen<InternetStatusChangedSignal>(TimeDifferenceCheck);
        Timestamp.OnServerTimeOffsetChanged += OnServerTimeOffsetChanged;
    }));

    private void OnServerTimeOffsetChanged(int offset) => TimeDifferenceCheck();

    private void TimeDifferenceCheck()
    {
        if (_isNotified || _connectionManager.InternetStatus != InternetReachability.Internet) return;
        // Widened to long first, because Math.Abs throws for the smallest int.
        if (Timestamp.IsServerTimeOffsetUnconfirmed || Math.Abs((long)Timestamp.ServerTimeOffset) < NOTIFY_THRESHOLD) return;
        // Stays false when the popup is refused, so the next change tries again.
        _isNotified = _popupManager.ShowOrQueue(new ErrorPopupData("ui.popup.error.timedifference") { ComesByItself = true });
    }
}
