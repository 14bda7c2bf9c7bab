using System.Collections;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>Finds out how a contest ended, and tells it as often as it takes until its prize is paid.</summary>
public sealed class ContestResults
{
    /// <summary>So that not everybody asks in the same second.</summary>
    private const int LongestWaitSeconds = 30;

    [Inject] private readonly TournamentBook _book = null!;
    [Inject] private readonly ContestCalendar _calendar = null!;
    [Inject] private readonly Standings _standings = null!;
    [Inject] private readonly UnansweredQuestions _unanswered = null!;
    [Inject] private readonly TournamentLog _log = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>While the game runs, the log counts each end once, however often it is told here.</summary>
    private readonly HashSet<int> _logged = [];

    public IEnumerator CheckSoon(EventType type)
    {
        yield return Wait.RealSeconds(Chance.Play.Next(0, LongestWaitSeconds));
        CheckForFinishedTournament(type);
    }

    public void CheckForFinishedTournament(EventType type)
    {
        if (_book.Find(type) is not { } model || !model.IsResultOwed(Timestamp.GetServerTimeInSeconds())) return;
        if (!_calendar.IsOnline) return;
        _standings.Read(type, model.LeaderboardId, enableCache: false, members =>
        {
            _book.StopAwaitingResult(type);
            if (model.IsKnown && _logged.Add(model.EventId)) // unknown: they aren't on the board
                _log.Finished(type, model, _standings.GetSelfRank(type));
            _signalBus.Fire(new TournamentFinishedSignal(members, type));
        }, error => OnFailed(type, error));
    }

    private void OnFailed(EventType type, Exception error)
    {
        _book.StopAwaitingResult(type);
        TournamentLog.Error(error.Message, nameof(CheckForFinishedTournament), priority: LogPriority.LOW);
        _unanswered.Note(type, error);
        if (Standings.IsNotOnBoard(error)) _standings.Clear(type, ClearingReason.NotOnBoard);
        _signalBus.Fire(new TournamentFinishedSignal(null, type)); // whoever shows results asks once more
    }
}
