/*
 * Asks TournamentGameHandler for the members and data of a board as soon as it opens, and hides
 * itself when the answer comes. On success it queues the board; on failure it logs the error and
 * may tell the player. The answer can come after the window is gone, so both callbacks check that
 * first.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>Waits for the board, which then takes its place. Whoever won't wait leaves it.</summary>
public sealed class LeaderboardLoadPopup : GamePopup<LeaderboardLoadPopupData>
{
    /// <summary>Logs know the window by this name.</summary>
    private const string LogName = "TournamentDetailLoadPopup";

    [Inject] private readonly TournamentGameHandler _handler = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        _handler.GetAppDataAndTournamentMembersThen(Data.EventType, Data.IsCurrent, (members, board, appData) =>
        {
            // Whoever closed the window no longer wants the board, so a late answer is dropped.
            if (!this.IsAlive() || IsClosing) return;
            PopupManager.Hide(this);
            _handler.QueueBoard(Data.EventType, Data.IsCurrent, members, board, appData, comesUnasked: false);
        }, OnReject);
        Listen<TournamentFinishedSignal>(signal =>
        {
            if (signal.EventType == Data.EventType) CloseIfOpen();
        });
    }

    private void OnReject(Exception error)
    {
        // Logged before the check, so that the error is recorded even if the player has left.
        TournamentLog.NotShown(error, LogName, nameof(OnReject));
        if (!this.IsAlive() || IsClosing) return;
        PopupManager.Hide(this);
        // Only a call without an answer is put down to the connection; after other errors the
        // window just goes.
        if (error is ApiException api && api.IsUnanswered())
            PopupManager.Show(new NoConnectionPopupData(closeGame: false));
    }
}
