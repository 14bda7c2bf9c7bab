using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>Reads who stands where on a board, and remembers the player's own place until the contest is cleared.</summary>
public sealed class Standings
{
    private const int SecondsOfMemory = 10;
    private const int ServerError = 500;

    [Inject] private readonly TournamentBook _book = null!;
    [Inject] private readonly BoardReader _boards = null!;

    private readonly Dictionary<EventType, int> _selfRankDict = [];
    private readonly Dictionary<EventType, (string Board, TournamentMembers Members, double Time)> _lastMembersDict = [];

    /// <summary>0: unknown.</summary>
    public int GetSelfRank(EventType type) => _selfRankDict.GetValueOrDefault(type);

    /// <inheritdoc cref="TournamentBook.Clear"/>
    public void Clear(EventType type, int source)
    {
        _book.Clear(type, source);
        _selfRankDict.Remove(type);
    }

    /// <summary>The player's points have reached the board: whoever looks now wants to see them there.</summary>
    public void ReadAnew(EventType type) => _lastMembersDict.Remove(type);

    /// <summary>The backend has no such board, or not with this player on it.</summary>
    public static bool IsNotOnBoard(Exception error) => error is ApiException { ErrorCode: 403 or 404 };

    /// <param name="type">Of which contest.</param>
    /// <param name="leaderboardId">Its board.</param>
    /// <param name="enableCache">What was read a few seconds ago will do.</param>
    /// <param name="callback">Told those that the player can see.</param>
    /// <param name="failed">The board can't be read.</param>
    public void Read(EventType type, string leaderboardId, bool enableCache, Action<TournamentMembers> callback, Action<Exception> failed)
    {
        if (enableCache && _lastMembersDict.TryGetValue(type, out var last) && last.Board == leaderboardId
            && Time.BootNow - last.Time < SecondsOfMemory)
        {
            callback(last.Members);
            return;
        }

        if (leaderboardId == "" || leaderboardId.StartsWith('-'))
        {
            failed(new InvalidOperationException("Leaderboard Id is negative"));
            return;
        }

        _boards.GetMembers(leaderboardId, members =>
        {
            _lastMembersDict[type] = (leaderboardId, members, Time.BootNow);
            if (_book.Find(type) is { } model && model.LeaderboardId == leaderboardId) NoteOwn(type, model, members);
            callback(members);
        }, error =>
        {
            if (error is ApiException { ErrorCode: ServerError })
                TournamentLog.Error(
                    "Cannot get tournament leaderboard members. Check Details!", nameof(Read),
                    new(error.GetExtra()) { ["leaderboardId"] = leaderboardId });
            failed(error);
        });
    }

    private void NoteOwn(EventType type, TournamentModel model, TournamentMembers members)
    {
        if (members.Members.FirstOrDefault(member => _boards.IsSelf(member.UserId)) is { } own)
        {
            _selfRankDict[type] = own.Rank;
            // Points whose answer was lost are on the board already, and the board may have been read before the last ones came
            model.Score = Math.Max(model.Score, own.Score);
        }
        else if (model.IsResultOwed(Timestamp.GetServerTimeInSeconds()))
        {
            TournamentLog.Error("Self user not exist in leaderboard!", nameof(Read));
            Clear(type, ClearingReason.NotOnBoard);
        }
    }
}
