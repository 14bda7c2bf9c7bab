using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>Loading can't go on: tells the player, who may start the game again or leave it.</summary>
public sealed class ConnectionRequiredStop
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    /// <param name="restartSource">Who asks for the restart, for the log.</param>
    /// <param name="reason">None: nothing is written down.</param>
    /// <param name="method">Where it happened, for the log.</param>
    public void Show(string restartSource, string? reason, string method)
    {
        if (reason != null) Log(reason, method);

        // They have been told why. Whoever began from the copy here hasn't: their notice says that they can close it and play.
        if (!_userManager.IsReady() && _popupManager.IsOpen<ConfirmationPopup>()) return;
        var isRestartEnabled = _userManager.MayRestart(usual: true); // nothing has begun yet that it could break off
        _popupManager.ShowOrQueue(isRestartEnabled
            ? new NoConnectionQuestion(() => _quitHelper.RestartGame(restartSource))
            : new NoConnectionPopupData(closeGame: true));
    }

    private void Log(string reason, string method) => LogManager.sendLogErrorEvent(
        "No connection error: " + reason, LogPriority.HIGH, nameof(PreloaderSceneLoader), method, _connectionManager.GetExtra());
}
