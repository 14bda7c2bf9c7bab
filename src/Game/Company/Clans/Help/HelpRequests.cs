using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Board;

namespace BrindleCove.Game.Company.Clans.Help;

/// <summary>The requests for energy that stand in the clan, as last heard. Whoever shows one hears of it.</summary>
internal sealed class HelpRequests(ClanCounterManager counterManager, ClanManager clanManager, SignalBus signalBus)
{
    private const int PageSize = 200;
    private const int MostPages = 6;

    private Dictionary<string, ActiveClanCounter>? _activeCounters;

    /// <summary>They have been read since the player has this clan.</summary>
    public bool IsLoaded => _activeCounters != null;
    public IReadOnlyCollection<ActiveClanCounter> All => _activeCounters?.Values ?? (IReadOnlyCollection<ActiveClanCounter>)[];

    /// <summary>Those that members can still see.</summary>
    public IEnumerable<ActiveClanCounter> Live
    {
        get
        {
            var now = Timestamp.GetServerTimeInSeconds();
            return All.Where(request => request.EndDate > now && clanManager.CachedMyClanMemberCommonData.ContainsKey(request.CreatorId));
        }
    }

    public ActiveClanCounter? Find(string? id) => id == null ? null : _activeCounters?.GetValueOrDefault(id);

    public void Forget() => _activeCounters = null;

    /// <summary>Takes what the clan's counters know already. Nobody is told of these.</summary>
    public void Load() => _activeCounters = counterManager.ActiveClanCounters.Where(counter => counter.Type == ClanCounterType.Request)
        .ToDictionary(counter => counter.Id);

    /// <summary>Asks for all of them. If a page can't be read, what was known stays; so does what is asked for meanwhile.</summary>
    public void Refresh(Action callback)
    {
        var (clan, known) = (clanManager.ActiveClanID, All.Select(request => request.Id).ToList());
        ReadPage(null, [], found =>
        {
            if (_activeCounters == null || clan != clanManager.ActiveClanID) return;
            var gone = known.Except(found.Select(counter => counter.id)).ToList();
            foreach (var counter in found) AddOrUpdate(new(counter));
            foreach (var id in gone) Remove(id!);
            callback();
        });
    }

    public void AddOrUpdate(ActiveClanCounter request)
    {
        if (_activeCounters == null) return;
        var isKnown = !_activeCounters.TryAdd(request.Id, request);
        _activeCounters[request.Id] = request;
        if (isKnown) signalBus.Fire(new ClanHelpUpdateSignal(request));
        else signalBus.Fire(new ClanHelpCreateSignal(request));
    }

    public void Remove(string id)
    {
        if (_activeCounters?.Remove(id, out var request) == true) signalBus.Fire(new ClanHelpDeletedSignal(request));
    }

    private void ReadPage(string? cursor, List<Counter> found, Action<List<Counter>> callback) =>
        counterManager.GetCounters(ClanCounterType.Request, cursor, PageSize, page =>
        {
            found.AddRange(page);
            if (page.Count < PageSize || found.Count >= PageSize * MostPages) callback(found);
            else ReadPage(page[^1].id, found, callback);
        }, _ => { });
}
