/*
 * Asks the backend for the current and the next event of a type and passes on only those that have
 * an id and have not ended. The next event is remembered by type, and parsed app data by event id,
 * so app data of past contests stays available while the game runs. A "not found" error counts as
 * an answer, that nothing is on or planned, while other errors go to the failed callback. Nothing
 * here is saved.
 */
using BrindleCove.Framework.Backend.Boards;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.EventService;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>Asks the backend which contests are on and which come next, and remembers the answers.</summary>
public sealed class ContestCalendar
{
    [Inject] private readonly UserManager _userManager = null!;

    private readonly Dictionary<EventType, Event> _nextEventsDict = [];
    private readonly Dictionary<int, EventAppData> _eventAppDataById = [];

    public bool IsOnline => _userManager.PelkoStatus == PelkoStatus.Online && _userManager.client != null;

    public Event? Next(EventType type) => _nextEventsDict.GetValueOrDefault(type);

    public EventAppData? AppDataOf(Event? known) => known?.id is { } id ? _eventAppDataById.GetValueOrDefault(id) : null;
    public EventAppData? AppDataOf(int eventId) => _eventAppDataById.GetValueOrDefault(eventId);

    /// <param name="found">The running one.</param>
    /// <param name="none">There is none, and the backend says so.</param>
    /// <param name="failed">Nobody knows.</param>
    public void AskForCurrent(EventType type, Action<Event> found, Action none, Action<Exception> failed) =>
        Helper.GetCurrentEvent(type.ToString(), answer =>
    {
        if (answer.id == null)
        {
            TournamentLog.Error("Current event id is null!", nameof(AskForCurrent));
            return;
        }

        // An end time equal to now counts as over, as it does in HasFinishedTournament: an event
        // ending at 1000 is refused at 1000 and accepted at 999.
        if (answer.endTime <= Timestamp.GetServerTimeInSeconds())
        {
            TournamentLog.Error("Returned current event is already finished! Check extra!", nameof(AskForCurrent), new()
            {
                ["Event Id:"] = answer.id,
                ["Event end time"] = answer.endTime,
                ["Server date time"] = Timestamp.GetServerDateTime(),
            });
            failed(new InvalidOperationException("Passed event returned from backend!"));
            return;
        }

        KeepAppData(answer);
        found(answer);
    }, error => Sort(error, none, failed));

    /// <summary>Calls back with none if nothing is planned.</summary>
    public void AskForNext(EventType type, Action<Event?> callback, Action<Exception> failed) =>
        Helper.GetNextEvent(type.ToString(), answer =>
    {
        if (answer.id == null) TournamentLog.Error("Next event event id is null!", nameof(AskForNext));
        // An event that has ended replaces nothing: the one remembered before stays, and the
        // callback isn't called.
        if (answer.id == null || answer.endTime <= Timestamp.GetServerTimeInSeconds()) return;
        _nextEventsDict[type] = answer;
        KeepAppData(answer);
        callback(answer);
    }, error => Sort(error, () =>
    {
        // Forgotten before the callback runs, so that Next gives null and the remaining times fall
        // to 0 instead of counting towards a cancelled contest.
        _nextEventsDict.Remove(type);
        callback(null);
    }, failed));

    /// <summary>Also for a contest that is over.</summary>
    public void AskForAppData(int eventId, Action<EventAppData> callback, Action<Exception> failed)
    {
        // What is known is answered at once, so the callback may run before this method returns.
        if (AppDataOf(eventId) is { } known)
        {
            callback(known);
            return;
        }

        Helper.GetEvent(eventId, answer =>
        {
            if (answer.id == null) failed(new InvalidOperationException("Event id is null!"));
            else if (EventAppData.Read(answer.appData) is { } appData) callback(_eventAppDataById[eventId] = appData);
            else failed(new InvalidOperationException("Appdata could not be parsed"));
        }, failed);
    }

    public void Join(int eventId, string tag, Action<EventMember> callback, Action<Exception> failed) =>
        Helper.JoinEvent(eventId, tag, callback, failed);

    private EventHelper Helper => new(_userManager.client ?? throw new InvalidOperationException("Nobody is logged in"));

    private static void Sort(ApiException error, Action none, Action<Exception> failed)
    {
        // Telling the two apart matters to the caller: TournamentManager acts on none as a fact,
        // but notes a failure to ask again.
        if (error.IsNotFound()) none();
        else failed(error);
    }

    private void KeepAppData(Event answer)
    {
        // Both callers have already returned if the id is null. App data that can't be read leaves
        // an earlier entry in place.
        if (EventAppData.Read(answer.appData) is { } appData) _eventAppDataById[answer.id!.Value] = appData;
    }
}
