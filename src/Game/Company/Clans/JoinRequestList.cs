using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.ClanService;
using RequestModel = BrindleCove.Framework.Backend.Services.ClanService.ClanJoinRequest;

namespace BrindleCove.Game.Company.Clans;

/// <summary>
/// Open requests to join, as last heard. Whoever asks while somebody else waits for the answer gets that one, if it will do, or shares the
/// next.
/// </summary>
internal sealed class JoinRequestList(
    Action<Action<ClanRequestsResponse>, Action<ApiException>> fetch, Func<RequestModel, ClanJoinRequest> read)
{
    private readonly List<(Action<IReadOnlyList<ClanJoinRequest>> Callback, bool UsesCache)> _waiting = [];
    private LastHeard _heard;
    private bool _isReading;

    /// <summary>How often it was begun anew. What was asked before the last time says nothing of now.</summary>
    private int _beginnings;

    public IReadOnlyList<ClanJoinRequest> Items { get; private set; } = [];

    /// <summary>The last time, they couldn't be read.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Calls back with none if they can't be read. What was known before stays.</summary>
    /// <param name="useCachedData">What was heard a moment ago will do.</param>
    public void Get(Action<IReadOnlyList<ClanJoinRequest>> callback, bool useCachedData)
    {
        if (useCachedData && _heard.IsNew) callback(Items);
        else if (_isReading) _waiting.Add((callback, useCachedData));
        else Read(callback);
    }

    /// <summary>It has been answered.</summary>
    public void Drop(int requestId) => Items = [.. Items.Where(request => request.Id != requestId)];

    /// <summary>It becomes the list of another clan.</summary>
    public void Forget() => (Items, _heard, _beginnings) = ([], default, _beginnings + 1);

    private void Read(Action<IReadOnlyList<ClanJoinRequest>> callback)
    {
        _isReading = true;
        var beginnings = _beginnings;
        fetch(answer =>
        {
            if (beginnings == _beginnings)
                (Items, _heard) = ([.. (answer.items ?? []).Where(item => item.request != null).Select(read)], LastHeard.Now);
            HasFailed = false;
            End(callback, Items);
        }, _ =>
        {
            HasFailed = true;
            End(callback, []);
        });
    }

    private void End(Action<IReadOnlyList<ClanJoinRequest>> callback, IReadOnlyList<ClanJoinRequest> answer)
    {
        _isReading = false;
        var waiting = _waiting.ToList();
        _waiting.Clear();
        callback(answer);
        foreach (var (other, _) in waiting.Where(entry => entry.UsesCache)) Get(other, useCachedData: true);
        var patient = waiting.Where(entry => !entry.UsesCache).ToList();
        if (patient.Count > 0) Get(requests => patient.ForEach(entry => entry.Callback(requests)), useCachedData: false);
    }
}
