/*
 * Sends each request about a clan's counters to the method of ClanCounterHelper that fits the
 * counter's type, always for the clan that is active at that moment. Reading and adding tell three
 * types apart and answer for events themselves while HasEvents is off. Creating, updating and
 * deleting tell only Personal from the rest. Answers and errors come through the callbacks.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Game.Common.Company;
using CounterTask = BrindleCove.Framework.Backend.Services.CounterService.Task;

namespace BrindleCove.Game.Company.Clans.Board;

/// <summary>Each type of counter lives somewhere else: the player's own, those of events, and those of the whole clan.</summary>
internal sealed class ClanCounterCalls(Func<ClanCounterHelper> openHelper, ClanManager clanManager)
{
    private const string EventLabel = "event";

    private ClanCounterHelper? _clanCounterHelper;

    /// <summary>
    /// Opened by the first call that needs it and kept from then on. An event request that is
    /// answered with nothing doesn't open it.
    /// </summary>
    private ClanCounterHelper Helper => _clanCounterHelper ??= openHelper();
    /// <summary>
    /// Worked out anew for each request, so after a change of clan the next one goes to the new
    /// clan, with the same helper.
    /// </summary>
    private string Clan => ClanHome.ToText(clanManager.ActiveClanID);

    /// <summary>
    /// Clans take part in events. Until the backend knows any, nobody sets it, and all that is asked of those is answered with nothing.
    /// </summary>
    public bool HasEvents { get; set; }

    /// <summary>
    /// A missing type gets an empty list at once, before Read returns, so callers can't count on
    /// the callback coming later. Whatever is neither Event nor Personal is read from the whole
    /// clan's counters.
    /// </summary>
    public void Read(ClanCounterType type, string? cursor, int limit, Action<List<Counter>> callback, Action<ApiException> error)
    {
        if (IsMissing(type)) callback([]);
        else if (type == ClanCounterType.Event) Helper.GetClanLabeledCounters(Clan, EventLabel, cursor, limit, callback, error);
        else if (type == ClanCounterType.Personal) Helper.GetMemberCounters(Clan, cursor, limit, callback, error);
        else Helper.GetCounters(Clan, cursor, limit, callback, error);
    }

    /// <summary>
    /// Null is a regular answer here, and the one that events get while there are none; the error
    /// callback isn't used for that.
    /// </summary>
    public void Read(ClanCounterType type, string id, Action<Counter?> callback, Action<ApiException> error)
    {
        if (IsMissing(type)) callback(null);
        else if (type == ClanCounterType.Event) Helper.GetClanLabeledCounter(Clan, EventLabel, id, callback, error);
        else if (type == ClanCounterType.Personal) Helper.GetMemberCounter(Clan, id, callback, error);
        else Helper.GetCounter(Clan, id, callback, error);
    }

    /// <summary>
    /// Follows the same routes as reading a whole counter, but asks for a single task by its index.
    /// </summary>
    public void ReadTask(ClanCounterType type, string id, int taskIndex, Action<CounterTask?> callback, Action<ApiException> error)
    {
        if (IsMissing(type)) callback(null);
        else if (type == ClanCounterType.Event) Helper.GetClanLabeledCounterTask(Clan, EventLabel, id, taskIndex, callback, error);
        else if (type == ClanCounterType.Personal) Helper.GetMemberCounterTask(Clan, id, taskIndex, callback, error);
        else Helper.GetCounterTask(Clan, id, taskIndex, callback, error);
    }

    /// <param name="report">Only the player's own counters know it.</param>
    public void Add(
        ClanCounterType type, string id, int taskIndex, int amount, bool isForced, Action<ProgressResponse?> callback,
        Action<ApiException> error, long? report = null)
    {
        // While events are missing the amount goes nowhere and the callback gets null, so a caller
        // must not take being called for proof that something was counted.
        if (IsMissing(type)) callback(null);
        else if (type == ClanCounterType.Event)
            Helper.AddToLabeledCounter(Clan, EventLabel, id, taskIndex, amount, isForced, callback, error);
        else if (type == ClanCounterType.Personal)
            Helper.AddToMemberCounter(Clan, id, taskIndex, amount, isForced, callback, error, report);
        else Helper.AddToCounter(Clan, id, taskIndex, amount, isForced, callback, error);
    }

    /// <summary>
    /// HasEvents isn't asked here: each type but Personal, Event included, goes to the counters of
    /// the whole clan. Update and Delete choose in the same way.
    /// </summary>
    public void Create(ClanCounterType type, CounterRequest request, Action<Counter> callback, Action<ApiException> error)
    {
        if (type == ClanCounterType.Personal) Helper.CreateMemberCounter(Clan, request, callback, error);
        else Helper.CreateCounter(Clan, request, callback, error);
    }

    public void Update(ClanCounterType type, string id, UpdateCounterRequest request, Action<Counter> callback, Action<ApiException> error)
    {
        if (type == ClanCounterType.Personal) Helper.UpdateMemberCounter(Clan, id, request, callback, error);
        else Helper.UpdateCounter(Clan, id, request, callback, error);
    }

    public void Delete(ClanCounterType type, string id, Action<CountersDeleteResponse> callback, Action<ApiException> error)
    {
        if (type == ClanCounterType.Personal) Helper.DeleteMemberCounter(Clan, id, callback, error);
        else Helper.DeleteCounter(Clan, id, callback, error);
    }

    /// <summary>
    /// Takes no type, since it deletes several of the member's own counters in one request.
    /// </summary>
    public void DeleteOwn(List<string> ids, Action<CountersDeleteResponse> callback, Action<ApiException> error) =>
        Helper.DeleteMemberCounters(Clan, ids, callback, error);

    /// <summary>
    /// With HasEvents off this holds for Event alone; Personal and the clan's counters are passed
    /// on either way.
    /// </summary>
    private bool IsMissing(ClanCounterType type) => type == ClanCounterType.Event && !HasEvents;
}
