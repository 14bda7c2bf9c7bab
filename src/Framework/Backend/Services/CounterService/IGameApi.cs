/*
 * Lets callers work with counters without knowing how requests are built. Despite the Async names,
 * each method returns void and takes one callback for the typed result and one for an
 * ApiException, so nothing can be awaited and any step that needs the result belongs in the
 * callback. Task means the counter's task from this namespace, not the one from
 * System.Threading.Tasks. Methods on a member's labeled counters take userID before clanID; the
 * other member methods take clanID first.
 */
using BrindleCove.Framework.Backend.Client;

namespace BrindleCove.Framework.Backend.Services.CounterService;

/// <summary>What the members of a clan count together: requests for help and common tasks.</summary>
public interface IGameApi
{
    /// <summary>
    /// The index selects one task within the counter, and the amount is progressRequest.value. How
    /// far the task then stands comes back in current and goal of the response.
    /// </summary>
    void AddClanCounterTaskProgressAsync(
        string appID, string clanID, string counterID, int? taskIndex, ProgressRequest progressRequest, int? force,
        Action<ProgressResponse> callback, Action<ApiException> error);
    void AddClanLabeledCounterTaskProgressAsync(
        string appID, string clanID, string label, string counterID, int? taskIndex, ProgressRequest progressRequest, int? force,
        Action<ProgressResponse> callback, Action<ApiException> error);
    void AddClanMemberCounterTaskProgressAsync(
        string appID, string clanID, string userID, string counterID, int? taskIndex, ProgressRequest progressRequest, int? force,
        Action<ProgressResponse> callback, Action<ApiException> error);
    /// <summary>
    /// Player before clan here, the reverse of AddClanMemberCounterTaskProgressAsync. Both are
    /// strings, so the compiler misses a swap; named arguments make it visible.
    /// </summary>
    void AddClanMemberLabeledCounterTaskProgressAsync(
        string appID, string userID, string clanID, string label, string counterID, int? taskIndex, ProgressRequest progressRequest,
        int? force,
        Action<ProgressResponse> callback, Action<ApiException> error);
    /// <summary>
    /// exp and startDate of the request are not nullable and hold 0 unless set, as does the goal of
    /// each TaskRequest, so fill them in before the call.
    /// </summary>
    void CreateClanCounterAsync(
        string appID, string clanID, CounterRequest counterRequest, Action<Counter> callback, Action<ApiException> error);
    void CreateClanMemberCounterAsync(
        string appID, string clanID, string userID, CounterRequest counterRequest, Action<Counter> callback, Action<ApiException> error);
    /// <summary>
    /// Both counters and template of the request may be null by type. The callback gets a list,
    /// even if a single counter is made.
    /// </summary>
    void CreateClanMemberCountersAsync(
        string appID, string clanID, string userID, CreateCountersRequest createCountersRequest,
        Action<List<Counter>> callback, Action<ApiException> error);
    void CreateClanMemberLabeledCounterAsync(
        string appID, string userID, string clanID, string label, CounterRequest counterRequest,
        Action<Counter> callback, Action<ApiException> error);
    /// <summary>
    /// counterID is the caller's own choice; the variant without it leaves the id to be read from
    /// the returned Counter.
    /// </summary>
    void CreateClanMemberLabeledCounterWithIDAsync(
        string appID, string userID, string clanID, string label, string counterID, CounterRequest counterRequest,
        Action<Counter> callback, Action<ApiException> error);
    /// <summary>
    /// The result separates deleted from failed ids, so failure can also be reported through
    /// callback, not just through error.
    /// </summary>
    void DeleteClanCounterAsync(
        string appID, string clanID, string counterID, Action<CountersDeleteResponse> callback, Action<ApiException> error);
    void DeleteClanMemberCounterAsync(
        string appID, string clanID, string userID, string counterID, Action<CountersDeleteResponse> callback, Action<ApiException> error);
    /// <summary>
    /// cids is a single string, not a list, so joining several ids is up to the caller.
    /// </summary>
    void DeleteClanMemberCountersAsync(
        string appID, string clanID, string userID, string cids, Action<CountersDeleteResponse> callback, Action<ApiException> error);
    void GetClanCounterAsync(string appID, string clanID, string counterID, Action<Counter> callback, Action<ApiException> error);
    void GetClanCounterTaskAsync(
        string appID, string clanID, string counterID, int? taskIndex, Action<Task> callback, Action<ApiException> error);
    /// <summary>
    /// cursor and limit are both optional; the other methods that list counters page the same way.
    /// </summary>
    void GetClanCountersAsync(
        string appID, string clanID, string? cursor, int? limit, Action<List<Counter>> callback, Action<ApiException> error);
    /// <summary>
    /// Needs the label as well as the id, since the label is part of the counter's address.
    /// </summary>
    void GetClanLabeledCounterAsync(
        string appID, string clanID, string label, string counterID, Action<Counter> callback, Action<ApiException> error);
    void GetClanLabeledCounterTaskAsync(
        string appID, string clanID, string label, string counterID, int? taskIndex, Action<Task> callback, Action<ApiException> error);
    void GetClanLabeledCountersAsync(
        string appID, string clanID, string label, string? cursor, int? limit, Action<List<Counter>> callback, Action<ApiException> error);
    void GetClanMemberCounterAsync(
        string appID, string clanID, string userID, string counterID, Action<Counter> callback, Action<ApiException> error);
    void GetClanMemberCounterTaskAsync(
        string appID, string clanID, string userID, string counterID, int? taskIndex, Action<Task> callback, Action<ApiException> error);
    void GetClanMemberCountersAsync(
        string appID, string clanID, string userID, string? cursor, int? limit, Action<List<Counter>> callback, Action<ApiException> error);
    void GetClanMemberLabeledCounterAsync(
        string appID, string userID, string clanID, string label, string counterID, Action<Counter> callback, Action<ApiException> error);
    void GetClanMemberLabeledCounterTaskAsync(
        string appID, string userID, string clanID, string label, string counterID, int? taskIndex,
        Action<Task> callback, Action<ApiException> error);
    void GetClanMemberLabeledCountersAsync(
        string appID, string userID, string clanID, string label, string? cursor, int? limit,
        Action<List<Counter>> callback, Action<ApiException> error);
    /// <summary>
    /// Each field of the request is nullable, so a partial change is made by setting only the
    /// fields concerned. The callback gets a whole Counter.
    /// </summary>
    void UpdateClanCounterAsync(
        string appID, string clanID, string counterID, UpdateCounterRequest updateCounterRequest,
        Action<Counter> callback, Action<ApiException> error);
    void UpdateClanMemberCounterAsync(
        string appID, string clanID, string userID, string counterID, UpdateCounterRequest updateCounterRequest,
        Action<Counter> callback, Action<ApiException> error);
    /// <summary>
    /// Takes the same partial request as the other updates, but five ids in the order app, player,
    /// clan, label, counter.
    /// </summary>
    void UpdateClanMemberLabeledCounterAsync(
        string appID, string userID, string clanID, string label, string counterID, UpdateCounterRequest updateCounterRequest,
        Action<Counter> callback, Action<ApiException> error);
}
