using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>What is known of the player's contests, and its place in the save.</summary>
public sealed class TournamentBook
{
    private const int LongestMemory = LiveCalendar.DaysOfResults * LiveCalendar.Day;
    private const int MostPaid = 10;

    [Inject] private readonly DataManager _dataManager = null!;

    private readonly Dictionary<EventType, TournamentModel> _tournamentModels = [];
    private readonly HashSet<EventType> _finishedTournamentsResultRefreshing = [];

    public IReadOnlyDictionary<EventType, TournamentModel> Models => _tournamentModels;

    public TournamentModel? Find(EventType type) => _tournamentModels.GetValueOrDefault(type);

    /// <summary>For answers that come late: none if that contest isn't the present one any more.</summary>
    public TournamentModel? Find(EventType type, int eventId) => Find(type) is { } model && model.EventId == eventId ? model : null;

    public TournamentModel FindOrMake(EventType type) =>
        _tournamentModels.TryGetValue(type, out var model) ? model : _tournamentModels[type] = new();

    /// <summary>Nothing is known of it yet, unless a clock that was wrong has ended it before its time: then it goes on.</summary>
    public TournamentModel Begin(EventType type, int eventId) =>
        _tournamentModels[type] = FormerOf(type).TakeUp(eventId) is var (record, _) ? new(record) : new();

    /// <summary>They joined it while the clock was ahead, and it hasn't begun yet: it goes on when its time has come.</summary>
    public void PutOff(EventType type)
    {
        if (Find(type) is not { } model) return;
        KeepIfJoined(type, model);
        model.Joined = false;
    }

    /// <summary>The player has had their prize: whatever the clock says later, this contest is over for them.</summary>
    public bool IsPaid(int eventId) => Record?.PaidEventIds.Contains(eventId) == true;

    /// <summary>It is over, and its result isn't there yet.</summary>
    public bool IsResultAwaited(EventType type) => _finishedTournamentsResultRefreshing.Contains(type);

    /// <summary>False: it is awaited already.</summary>
    public bool AwaitResult(EventType type) => _finishedTournamentsResultRefreshing.Add(type);
    public void StopAwaitingResult(EventType type) => _finishedTournamentsResultRefreshing.Remove(type);

    /// <summary>Nothing is kept of it but why, and whether it was paid. Call it together with what it pays.</summary>
    /// <param name="type">Of which contest.</param>
    /// <param name="source">One of <see cref="ClearingReason"/>.</param>
    public void Clear(EventType type, int source)
    {
        if (Find(type) is { } model)
        {
            if (source == ClearingReason.ResultPaid) NotePaid(model.EventId);
            model.Clear(source);
        }

        StopAwaitingResult(type);
        Save();
    }

    public void Load()
    {
        _tournamentModels.Clear();
        var oldest = Timestamp.GetServerTimeInSeconds() - LongestMemory;
        foreach (var (name, saved) in Record?.Tournaments ?? [])
        {
            if (!Enum.TryParse<EventType>(name, out var type)) continue;
            if (saved.TournamentEventEndTime > oldest) _tournamentModels[type] = new(saved);
            else KeepIfJoined(type, new(saved)); // they seem to have been away for months; perhaps only the clock says so
        }
    }

    public void Save()
    {
        if (Record is not { } record) return;
        record.Tournaments = _tournamentModels.ToDictionary(pair => pair.Key.ToString(), pair => pair.Value.ConvertToWisp());
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_TOURNAMENTS, record);
    }

    public void Forget()
    {
        _tournamentModels.Clear();
        Save();
    }

    /// <summary>Their part in it waits until its time comes, or comes again.</summary>
    private void KeepIfJoined(EventType type, TournamentModel model)
    {
        if (model is { IsKnown: true, Joined: true }) FormerOf(type).Keep(model.EventId, model.ConvertToWisp(), 0);
    }

    private FormerTurns<WispTournamentData> FormerOf(EventType type) => new(_dataManager, $"contest-{type}");

    private void NotePaid(int eventId)
    {
        if (Record is not { } record) return;
        record.PaidEventIds.Add(eventId);
        if (record.PaidEventIds.Count > MostPaid) record.PaidEventIds.RemoveAt(0);
    }

    private WispTournamentsData? Record => _dataManager.GetData<WispTournamentsData>(WispDataConstants.WISPDATA_KEYWORD_TOURNAMENTS);
}
