using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>Finds out how a contest ended, and tells it as often as it takes until the player has seen it.</summary>
public sealed class ContestResults
{
    /// <summary>So that not everybody asks in the same second.</summary>
    private const int LongestWait = 30;

    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly Standings _standings = null!;
    [Inject] private readonly TournamentLog _log = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly HashSet<EventType> _finishedTournamentsResultRefreshing = [];

    /// <summary>It is over, and the backend still counts.</summary>
    public bool AreAwaited(EventType type) => _finishedTournamentsResultRefreshing.Contains(type);

    /// <summary>False: they are awaited already.</summary>
    public bool Await(EventType type) => _finishedTournamentsResultRefreshing.Add(type);
    public void Forget(EventType type) => _finishedTournamentsResultRefreshing.Remove(type);

    public IEnumerator CheckSoon(EventType type)
    {
        yield return Wait.RealSeconds(Chance.Play.Next(0, LongestWait));
        Check(type);
    }

    public void Check(EventType type)
    {
        if (_tournamentManager.GetTournamentModel(type) is not { } model || !model.IsResultOwed(Timestamp.GetServerTimeInSeconds())) return;
        if (!_tournamentManager.IsOnline()) return;
        _standings.Read(type, model.LeaderboardId, enableCache: false, members =>
        {
            _finishedTournamentsResultRefreshing.Remove(type);
            _log.Finished(type, model, _standings.GetSelfRank(type));
            _signalBus.Fire(new TournamentFinishedSignal(members, type));
            if (!_tournamentManager.HasJoinedTournament(type)) _tournamentManager.RefreshTournament(type); // they weren't on it
        }, error => OnFailed(type, error));
    }

    private void OnFailed(EventType type, Exception error)
    {
        _finishedTournamentsResultRefreshing.Remove(type);
        TournamentLog.Error(error.Message, nameof(Check), priority: LogPriority.LOW);
        var isBoardGone = error is ApiException { ErrorCode: 403 or 404 };
        if (isBoardGone) _tournamentManager.ClearTournamentUserData(ClearingReason.NotOnBoard, type);
        _signalBus.Fire(new TournamentFinishedSignal(null, type)); // whoever shows results asks once more
        if (isBoardGone) _tournamentManager.RefreshTournament(type);
    }
}
