using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>What the save knows of the contests. Every change is written at once.</summary>
public sealed class TournamentBook
{
    private const int LongestMemory = 60 * 86400;
    private const int MostPaid = 10;

    [Inject] private readonly DataManager _dataManager = null!;

    private readonly Dictionary<EventType, TournamentModel> _tournamentModels = [];

    public IReadOnlyDictionary<EventType, TournamentModel> Models => _tournamentModels;

    public TournamentModel? Find(EventType type) => _tournamentModels.GetValueOrDefault(type);

    public TournamentModel FindOrMake(EventType type) => _tournamentModels.TryGetValue(type, out var model) ? model : _tournamentModels[type] = new();

    /// <summary>The player has had their prize: whatever the clock says later, this contest is over for them.</summary>
    public bool IsPaid(int eventId) => Record?.PaidEventIds.Contains(eventId) == true;

    /// <summary>Save it together with the prize.</summary>
    public void NotePaid(int eventId)
    {
        if (Record is not { } record) return;
        record.PaidEventIds.Add(eventId);
        if (record.PaidEventIds.Count > MostPaid) record.PaidEventIds.RemoveAt(0);
    }

    public void Load()
    {
        _tournamentModels.Clear();
        var oldest = Timestamp.GetServerTimeInSeconds() - LongestMemory;
        foreach (var (name, saved) in Record?.Tournaments ?? [])
            if (Enum.TryParse<EventType>(name, out var type) && saved.TournamentEventEndTime >= oldest) _tournamentModels[type] = new(saved);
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

    private WispTournamentsData? Record => _dataManager.GetData<WispTournamentsData>(WispDataConstants.WISPDATA_KEYWORD_TOURNAMENTS);
}
