/*
 * Forwards counter requests to the counter service in three families that differ in whose counter
 * is meant: the clan's, the present player's within the clan, and one under a label. The player's
 * id is filled in here, so callers can't name another member. Progress is added to one task of a
 * counter, chosen by its index. Unlike in the score and league helpers, both callbacks are
 * required and errors go to the caller untouched, neither logged nor remembered. The alias
 * CounterTask keeps the service's Task apart from the one in System.Threading.Tasks.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.CounterService;
using CounterTask = BrindleCove.Framework.Backend.Services.CounterService.Task;

namespace BrindleCove.Framework.Backend.Clans;

/// <summary>
/// What members of a clan count together: counters of the clan, the present player's own, and those under a label. Each has
/// tasks, which are named by their index.
/// </summary>
public sealed class ClanCounterHelper(WispCoreClient client)
{
    /// <summary>
    /// Read anew for each request, as is the player's id, so nothing about the client is kept here
    /// from one call to the next.
    /// </summary>
    private string AppId => client.config.AppId;
    private IGameApi Api => client.CounterApi;

    /// <param name="cursor">The id of the last counter seen.</param>
    public void GetCounters(string clanId, string? cursor, int? limit, Action<List<Counter>> callback, Action<ApiException> error) =>
        Api.GetClanCountersAsync(AppId, clanId, cursor, limit, callback, error);

    /// <summary>
    /// Asks for a counter of the clan as a whole. The id of a player's own counter belongs in
    /// GetMemberCounter, and that of a labelled one in GetClanLabeledCounter, which use other calls
    /// of the service.
    /// </summary>
    public void GetCounter(string clanId, string counterId, Action<Counter> callback, Action<ApiException> error) =>
        Api.GetClanCounterAsync(AppId, clanId, counterId, callback, error);

    public void CreateCounter(string clanId, CounterRequest counter, Action<Counter> callback, Action<ApiException> error) =>
        Api.CreateClanCounterAsync(AppId, clanId, counter, callback, error);

    public void DeleteCounter(string clanId, string counterId, Action<CountersDeleteResponse> callback, Action<ApiException> error) =>
        Api.DeleteClanCounterAsync(AppId, clanId, counterId, callback, error);

    /// <summary>
    /// Sends the changes as given, without reading the counter first. To add progress to a task use
    /// AddToCounter, which sends an amount and not a new state.
    /// </summary>
    public void UpdateCounter(
        string clanId, string counterId, UpdateCounterRequest changes, Action<Counter> callback, Action<ApiException> error) =>
        Api.UpdateClanCounterAsync(AppId, clanId, counterId, changes, callback, error);

    /// <param name="isForced">Also beyond what one member may add.</param>
    public void AddToCounter(
        string clanId, string counterId, int taskIndex, int amount, bool isForced,
        Action<ProgressResponse> callback, Action<ApiException> error) =>
        Api.AddClanCounterTaskProgressAsync(AppId, clanId, counterId, taskIndex, Progress(amount), Force(isForced), callback, error);

    /// <summary>
    /// The index is passed on unchecked, so one that is out of range is left for the service to
    /// answer.
    /// </summary>
    public void GetCounterTask(string clanId, string counterId, int taskIndex, Action<CounterTask> callback, Action<ApiException> error) =>
        Api.GetClanCounterTaskAsync(AppId, clanId, counterId, taskIndex, callback, error);

    /// <inheritdoc cref="GetCounters"/>
    public void GetMemberCounters(string clanId, string? cursor, int? limit, Action<List<Counter>> callback, Action<ApiException> error) =>
        Api.GetClanMemberCountersAsync(AppId, clanId, client.appuid, cursor, limit, callback, error);

    /// <summary>
    /// The player is whoever the client stands for at the moment of the call. After a change of
    /// player the same clan and counter ids ask about somebody else's counter.
    /// </summary>
    public void GetMemberCounter(string clanId, string counterId, Action<Counter> callback, Action<ApiException> error) =>
        Api.GetClanMemberCounterAsync(AppId, clanId, client.appuid, counterId, callback, error);

    public void CreateMemberCounter(string clanId, CounterRequest counter, Action<Counter> callback, Action<ApiException> error) =>
        Api.CreateClanMemberCounterAsync(AppId, clanId, client.appuid, counter, callback, error);

    /// <summary>Without counters nothing is sent.</summary>
    public void CreateMemberCounters(
        string clanId, List<CounterRequest>? counters, Action<List<Counter>> callback, Action<ApiException> error)
    {
        // The pattern catches null as well as an empty list. In that case the callback gets an
        // empty list before this method returns, so whatever it relies on must be set up before
        // the call.
        if (counters is not { Count: > 0 }) callback([]);
        else Api.CreateClanMemberCountersAsync(
            AppId, clanId, client.appuid, new CreateCountersRequest { counters = counters }, callback, error);
    }

    /// <summary>
    /// Removes a single counter. For several, DeleteMemberCounters puts them all into one request,
    /// and its answer has the same type, so one callback can serve both.
    /// </summary>
    public void DeleteMemberCounter(string clanId, string counterId, Action<CountersDeleteResponse> callback, Action<ApiException> error) =>
        Api.DeleteClanMemberCounterAsync(AppId, clanId, client.appuid, counterId, callback, error);

    /// <summary>Without ids nothing is sent.</summary>
    public void DeleteMemberCounters(
        string clanId, List<string>? counterIds, Action<CountersDeleteResponse> callback, Action<ApiException> error)
    {
        // Null and empty are treated alike: the callback runs before this method returns, with
        // both lists empty but not null, so it can go through them without a check. Otherwise the
        // ids are joined into one text, "a" and "b" becoming "a,b", so an id must not hold a
        // comma.
        if (counterIds is not { Count: > 0 }) callback(new CountersDeleteResponse { deleted = [], failed = [] });
        else Api.DeleteClanMemberCountersAsync(AppId, clanId, client.appuid, string.Join(',', counterIds), callback, error);
    }

    public void UpdateMemberCounter(
        string clanId, string counterId, UpdateCounterRequest changes, Action<Counter> callback, Action<ApiException> error) =>
        Api.UpdateClanMemberCounterAsync(AppId, clanId, client.appuid, counterId, changes, callback, error);

    /// <inheritdoc cref="AddToCounter"/>
    /// <param name="report">Sent again after a lost answer, the same number isn't counted twice.</param>
    public void AddToMemberCounter(
        string clanId, string counterId, int taskIndex, int amount, bool isForced,
        Action<ProgressResponse> callback, Action<ApiException> error, long? report = null) =>
        Api.AddClanMemberCounterTaskProgressAsync(AppId, clanId, client.appuid, counterId, taskIndex,
            new() { value = amount, report = report }, Force(isForced), callback, error);

    public void GetMemberCounterTask(
        string clanId, string counterId, int taskIndex, Action<CounterTask> callback, Action<ApiException> error) =>
        Api.GetClanMemberCounterTaskAsync(AppId, clanId, client.appuid, counterId, taskIndex, callback, error);

    /// <inheritdoc cref="GetCounters"/>
    public void GetClanLabeledCounters(
        string clanId, string label, string? cursor, int? limit, Action<List<Counter>> callback, Action<ApiException> error) =>
        Api.GetClanLabeledCountersAsync(AppId, clanId, label, cursor, limit, callback, error);

    public void GetClanLabeledCounter(
        string clanId, string label, string counterId, Action<Counter> callback, Action<ApiException> error) =>
        Api.GetClanLabeledCounterAsync(AppId, clanId, label, counterId, callback, error);

    /// <summary>
    /// Needs both the label and the counter id, since the service is asked for the counter under
    /// that label.
    /// </summary>
    public void GetClanLabeledCounterTask(
        string clanId, string label, string counterId, int taskIndex, Action<CounterTask> callback, Action<ApiException> error) =>
        Api.GetClanLabeledCounterTaskAsync(AppId, clanId, label, counterId, taskIndex, callback, error);

    /// <inheritdoc cref="AddToCounter"/>
    public void AddToLabeledCounter(
        string clanId, string label, string counterId, int taskIndex, int amount, bool isForced,
        Action<ProgressResponse> callback, Action<ApiException> error) =>
        Api.AddClanLabeledCounterTaskProgressAsync(
            AppId, clanId, label, counterId, taskIndex, Progress(amount), Force(isForced), callback, error);

    /// <summary>
    /// Sets the amount alone, for counters of the clan and those under a label. AddToMemberCounter
    /// builds its own request because it also carries a report number.
    /// </summary>
    private static ProgressRequest Progress(int amount) => new() { value = amount };
    /// <summary>
    /// The service takes this switch as a number: true is sent as 1, false as 0.
    /// </summary>
    private static int Force(bool isForced) => isForced ? 1 : 0;
}
