using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>What the log notes of contests.</summary>
public sealed class TournamentLog
{
    [Inject] private readonly ContestCalendar _calendar = null!;
    [Inject] private readonly LevelManager _levelManager = null!;

    public void Action(int action, EventType type, TournamentModel model) => LogManager.LogAction(action, 0, ExtrasOf(type, model.EventId));

    /// <summary>Points wait for the board. It is told of them now, if the player has joined and can reach it.</summary>
    public void Unsent(EventType type, TournamentModel model, int rank) =>
        LogManager.LogAction(LogConstants.TOURNAMENT_SCORE_UNSYNC, rank, ExtrasOf(type, model.EventId));

    /// <summary>The board can tell how it ended.</summary>
    public void Finished(EventType type, TournamentModel model, int rank)
    {
        var extras = ExtrasOf(type, model.EventId);
        (extras["score"], extras["eventId"], extras["leaderBoardId"]) = (model.Score, model.EventId, model.LeaderboardId);
        LogManager.LogAction(LogConstants.TOURNAMENT_FINISHED_ONLINE, rank, extras);
    }

    public void Points(EventType type, TournamentModel model, int amount, int rank) => LogManager.LogDiff(
        LogConstants.TOURNAMENT_ADD_SCORE, DiffConstants.TournamentScore, amount, model.Score, _levelManager.GetLevel(), rank,
        ExtrasOf(type, model.EventId));

    public Dictionary<string, object?> ExtrasOf(EventType type, int eventId) => new()
    {
        ["EventType"] = type.ToString(),
        ["LeaderboardName"] = _calendar.AppDataOf(eventId)?.LeaderboardName is { Length: > 0 } name
            ? name
            : "Leaderboard name not available.",
    };

    /// <summary>Something that should never be, or a result that couldn't be read. Logs ascribe all of it to the manager.</summary>
    public static void Error(string message, string method, Dictionary<string, object?>? extra = null,
        LogPriority priority = LogPriority.HIGH) =>
        LogManager.sendLogErrorEvent(message, priority, nameof(TournamentManager), method, extra);

    /// <summary>A board that somebody was to see can't be read.</summary>
    public static void NotShown(Exception error, string className, string method) =>
        LogManager.sendLogErrorEvent(error.Message, LogPriority.LOW, className, method);

    /// <summary>The backend didn't answer as hoped.</summary>
    public static void Note(Exception error) => App.Log(LogKind.Info, "TOURNAMENT | " + error.Message);
}
