using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>Brings points to the boards. They leave the save only when the board has them, or the contest is over.</summary>
public sealed class UnsentPoints
{
    [Inject] private readonly TournamentBook _book = null!;
    [Inject] private readonly ContestCalendar _calendar = null!;
    [Inject] private readonly BoardReader _boards = null!;
    [Inject] private readonly Standings _standings = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly UnansweredQuestions _unanswered = null!;

    private readonly HashSet<EventType> _sending = [];

    /// <summary>Nothing happens without a connection, or before the player has joined: they wait.</summary>
    public void Send(EventType type)
    {
        if (_book.Find(type) is not { Joined: true, UnSyncScore: > 0 } known || !known.IsRunning(Timestamp.GetServerTimeInSeconds()))
            return;
        if (!_calendar.IsOnline || !_sending.Add(type)) return;
        var (eventId, amount) = (known.EventId, known.UnSyncScore);
        _boards.AddPoints(known.LeaderboardId, amount, known.Score, total =>
        {
            _sending.Remove(type);
            _standings.ReadAnew(type);
            if (_book.Find(type, eventId) is not { } model) return;
            model.UnSyncScore -= amount;
            model.Score = total + model.UnSyncScore;
            _book.Save();
            _signalBus.Fire(new TournamentPointsSentSignal(type));
            Send(type); // what came meanwhile
        }, error =>
        {
            _sending.Remove(type);
            TournamentLog.Note(error);
            _unanswered.Note(type, error);
        });
    }
}
