/*
 * Turns each call on a clan's counters into one HTTP operation: the method picks a verb and a path
 * template, passes the path values by position, adds query values or a body, and hands both
 * callbacks to Send. Four path constants cover clan, member, labeled and member-labeled counters,
 * and suffixes narrow them to one counter, one task or its progress. The class keeps no state of
 * its own between calls; client and retry setting go to the base class. Labeled member calls take
 * userID before clanID, the other member calls the reverse.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.CounterService;

/// <inheritdoc cref="IGameApi"/>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled), IGameApi
{
    /// <summary>
    /// Serves as the collection's path and as the prefix for longer ones, so a change here also
    /// moves the calls for a single counter, its tasks and their progress. Values fill the
    /// placeholders by position: "a" and "7" give /apps/a/clans/7/counters.
    /// </summary>
    private const string Counters = "/apps/{appID}/clans/{clanID}/counters";
    /// <summary>
    /// Expects clanID before userID. Both are strings, so swapping them in a call compiles and
    /// addresses another clan and player.
    /// </summary>
    private const string MemberCounters = "/apps/{appID}/clans/{clanID}/members/{userID}/counters";
    /// <summary>
    /// Used for reading and for task progress only; creating, changing and deleting have no call on
    /// this path.
    /// </summary>
    private const string LabeledCounters = "/apps/{appID}/clans/{clanID}/labeled-counters/{label}/counters";
    /// <summary>
    /// The numbers are zero-based positions in the argument list, needed because the methods pass
    /// the player before the clan while the path names the clan first. For "a", "u1", "c9",
    /// "gifts", {2:clanID} takes "c9" and {1:userID} takes "u1", giving
    /// /apps/a/clans/c9/members/u1/labeled-counters/gifts/counters. Without the numbers clan and
    /// player would change places. The label needs none, as it is fourth in both orders.
    /// </summary>
    private const string MemberLabeledCounters =
        "/apps/{appID}/clans/{2:clanID}/members/{1:userID}/labeled-counters/{label}/counters";

    /// <summary>
    /// The query names carry an underscore that the parameters lack. The callback gets just the
    /// list, with no cursor for a following page beside it.
    /// </summary>
    public void GetClanCountersAsync(
        string appID, string clanID, string? cursor, int? limit, Action<List<Counter>> callback, Action<ApiException> error) =>
        Operation("GetClanCounters", Method.GET, Counters, appID, clanID)
            .Query("_cursor", cursor).Query("_limit", limit).Send(callback, error);

    /// <summary>
    /// CounterRequest has no id, so the caller learns the new counter's id from the Counter passed
    /// to the callback.
    /// </summary>
    public void CreateClanCounterAsync(
        string appID, string clanID, CounterRequest counterRequest, Action<Counter> callback, Action<ApiException> error) =>
        Operation("CreateClanCounter", Method.POST, Counters, appID, clanID).Body(counterRequest).Send(callback, error);

    public void GetClanCounterAsync(string appID, string clanID, string counterID, Action<Counter> callback, Action<ApiException> error) =>
        Operation("GetClanCounter", Method.GET, Counters + "/{counterID}", appID, clanID, counterID).Send(callback, error);

    /// <summary>
    /// UpdateCounterRequest has no tasks and no type, so neither can be changed this way; progress
    /// on a task has its own call.
    /// </summary>
    public void UpdateClanCounterAsync(
        string appID, string clanID, string counterID, UpdateCounterRequest updateCounterRequest,
        Action<Counter> callback, Action<ApiException> error) =>
        Operation("UpdateClanCounter", Method.PATCH, Counters + "/{counterID}", appID, clanID, counterID)
            .Body(updateCounterRequest).Send(callback, error);

    /// <summary>
    /// Even for one counter the answer holds the lists deleted and failed, so look for the id in
    /// them instead of taking the callback as proof of deletion.
    /// </summary>
    public void DeleteClanCounterAsync(
        string appID, string clanID, string counterID, Action<CountersDeleteResponse> callback, Action<ApiException> error) =>
        Operation("DeleteClanCounter", Method.DELETE, Counters + "/{counterID}", appID, clanID, counterID).Send(callback, error);

    /// <summary>
    /// taskIndex may be null by its type but fills a path segment, so the caller has to supply a
    /// number for the path to name a task.
    /// </summary>
    public void GetClanCounterTaskAsync(
        string appID, string clanID, string counterID, int? taskIndex, Action<Task> callback, Action<ApiException> error) =>
        Operation("GetClanCounterTask", Method.GET, Counters + "/{counterID}/tasks/{taskIndex}", appID, clanID, counterID, taskIndex)
            .Send(callback, error);

    /// <summary>
    /// The amount travels in the body and force in the query. The answer is a ProgressResponse with
    /// current, goal and used, not the whole counter; call GetClanCounterAsync when the rest is
    /// needed.
    /// </summary>
    public void AddClanCounterTaskProgressAsync(
        string appID, string clanID, string counterID, int? taskIndex, ProgressRequest progressRequest, int? force,
        Action<ProgressResponse> callback, Action<ApiException> error) =>
        Operation("AddClanCounterTaskProgress", Method.PUT, Counters + "/{counterID}/tasks/{taskIndex}/progress",
            appID, clanID, counterID, taskIndex)
            .Query("force", force).Body(progressRequest).Send(callback, error);

    public void GetClanMemberCountersAsync(
        string appID, string clanID, string userID, string? cursor, int? limit,
        Action<List<Counter>> callback, Action<ApiException> error) =>
        Operation("GetClanMemberCounters", Method.GET, MemberCounters, appID, clanID, userID)
            .Query("_cursor", cursor).Query("_limit", limit).Send(callback, error);

    public void CreateClanMemberCounterAsync(
        string appID, string clanID, string userID, CounterRequest counterRequest, Action<Counter> callback, Action<ApiException> error) =>
        Operation("CreateClanMemberCounter", Method.POST, MemberCounters, appID, clanID, userID).Body(counterRequest).Send(callback, error);

    /// <summary>
    /// One request carries both the list of counters and the template, and the callback gets the
    /// created counters as a list. The fixed word batch keeps this POST apart from the one that
    /// creates a single counter.
    /// </summary>
    public void CreateClanMemberCountersAsync(
        string appID, string clanID, string userID, CreateCountersRequest createCountersRequest,
        Action<List<Counter>> callback, Action<ApiException> error) =>
        Operation("CreateClanMemberCounters", Method.POST, MemberCounters + "/batch", appID, clanID, userID)
            .Body(createCountersRequest).Send(callback, error);

    /// <summary>
    /// The ids go out as one string that the caller has already joined, passed on as it is.
    /// RequiredQuery is used because without cids the request would name no counter. The word batch
    /// stands where the single delete has {counterID}, so it alone tells the two paths apart.
    /// </summary>
    public void DeleteClanMemberCountersAsync(
        string appID, string clanID, string userID, string cids, Action<CountersDeleteResponse> callback, Action<ApiException> error) =>
        Operation("DeleteClanMemberCounters", Method.DELETE, MemberCounters + "/batch", appID, clanID, userID)
            .RequiredQuery("cids", cids).Send(callback, error);

    public void GetClanMemberCounterAsync(
        string appID, string clanID, string userID, string counterID, Action<Counter> callback, Action<ApiException> error) =>
        Operation("GetClanMemberCounter", Method.GET, MemberCounters + "/{counterID}", appID, clanID, userID, counterID)
            .Send(callback, error);

    /// <summary>
    /// Same body as for a clan's counter; the path adds the member, so clanID, userID and counterID
    /// must keep this order.
    /// </summary>
    public void UpdateClanMemberCounterAsync(
        string appID, string clanID, string userID, string counterID, UpdateCounterRequest updateCounterRequest,
        Action<Counter> callback, Action<ApiException> error) =>
        Operation("UpdateClanMemberCounter", Method.PATCH, MemberCounters + "/{counterID}", appID, clanID, userID, counterID)
            .Body(updateCounterRequest).Send(callback, error);

    public void DeleteClanMemberCounterAsync(
        string appID, string clanID, string userID, string counterID,
        Action<CountersDeleteResponse> callback, Action<ApiException> error) =>
        Operation("DeleteClanMemberCounter", Method.DELETE, MemberCounters + "/{counterID}", appID, clanID, userID, counterID)
            .Send(callback, error);

    public void GetClanMemberCounterTaskAsync(
        string appID, string clanID, string userID, string counterID, int? taskIndex, Action<Task> callback, Action<ApiException> error) =>
        Operation("GetClanMemberCounterTask", Method.GET, MemberCounters + "/{counterID}/tasks/{taskIndex}",
            appID, clanID, userID, counterID, taskIndex)
            .Send(callback, error);

    /// <summary>
    /// Four path values are followed by the index: {taskIndex} is the fifth placeholder, so its
    /// argument must stay last.
    /// </summary>
    public void AddClanMemberCounterTaskProgressAsync(
        string appID, string clanID, string userID, string counterID, int? taskIndex, ProgressRequest progressRequest, int? force,
        Action<ProgressResponse> callback, Action<ApiException> error) =>
        Operation("AddClanMemberCounterTaskProgress", Method.PUT, MemberCounters + "/{counterID}/tasks/{taskIndex}/progress",
            appID, clanID, userID, counterID, taskIndex)
            .Query("force", force).Body(progressRequest).Send(callback, error);

    /// <summary>
    /// The label is a path segment, not a filter in the query, so one call lists the counters of
    /// one label.
    /// </summary>
    public void GetClanLabeledCountersAsync(
        string appID, string clanID, string label, string? cursor, int? limit,
        Action<List<Counter>> callback, Action<ApiException> error) =>
        Operation("GetClanLabeledCounters", Method.GET, LabeledCounters, appID, clanID, label)
            .Query("_cursor", cursor).Query("_limit", limit).Send(callback, error);

    public void GetClanLabeledCounterAsync(
        string appID, string clanID, string label, string counterID, Action<Counter> callback, Action<ApiException> error) =>
        Operation("GetClanLabeledCounter", Method.GET, LabeledCounters + "/{counterID}", appID, clanID, label, counterID)
            .Send(callback, error);

    public void GetClanLabeledCounterTaskAsync(
        string appID, string clanID, string label, string counterID, int? taskIndex, Action<Task> callback, Action<ApiException> error) =>
        Operation("GetClanLabeledCounterTask", Method.GET, LabeledCounters + "/{counterID}/tasks/{taskIndex}",
            appID, clanID, label, counterID, taskIndex)
            .Send(callback, error);

    /// <summary>
    /// Mirrors the progress call for a clan's counter, with the label as third path value and the
    /// counter pushed to fourth.
    /// </summary>
    public void AddClanLabeledCounterTaskProgressAsync(
        string appID, string clanID, string label, string counterID, int? taskIndex, ProgressRequest progressRequest, int? force,
        Action<ProgressResponse> callback, Action<ApiException> error) =>
        Operation("AddClanLabeledCounterTaskProgress", Method.PUT, LabeledCounters + "/{counterID}/tasks/{taskIndex}/progress",
            appID, clanID, label, counterID, taskIndex)
            .Query("force", force).Body(progressRequest).Send(callback, error);

    /// <summary>
    /// Pass userID before clanID, as in the signature; the numbered template puts them back in path
    /// order. "Correcting" the order only here would send the clan's id as the player's.
    /// </summary>
    public void GetClanMemberLabeledCountersAsync(
        string appID, string userID, string clanID, string label, string? cursor, int? limit,
        Action<List<Counter>> callback, Action<ApiException> error) =>
        Operation("GetClanMemberLabeledCounters", Method.GET, MemberLabeledCounters, appID, userID, clanID, label)
            .Query("_cursor", cursor).Query("_limit", limit).Send(callback, error);

    /// <summary>
    /// Posts to the collection and names no id; use CreateClanMemberLabeledCounterWithIDAsync when
    /// the caller must choose it.
    /// </summary>
    public void CreateClanMemberLabeledCounterAsync(
        string appID, string userID, string clanID, string label, CounterRequest counterRequest,
        Action<Counter> callback, Action<ApiException> error) =>
        Operation("CreateClanMemberLabeledCounter", Method.POST, MemberLabeledCounters, appID, userID, clanID, label)
            .Body(counterRequest).Send(callback, error);

    /// <summary>
    /// The id goes into the path, as CounterRequest has no room for it, so the caller knows it
    /// before the answer comes.
    /// </summary>
    public void CreateClanMemberLabeledCounterWithIDAsync(
        string appID, string userID, string clanID, string label, string counterID, CounterRequest counterRequest,
        Action<Counter> callback, Action<ApiException> error) =>
        Operation("CreateClanMemberLabeledCounterWithID", Method.POST, MemberLabeledCounters + "/{counterID}",
            appID, userID, clanID, label, counterID)
            .Body(counterRequest).Send(callback, error);

    public void GetClanMemberLabeledCounterAsync(
        string appID, string userID, string clanID, string label, string counterID, Action<Counter> callback, Action<ApiException> error) =>
        Operation("GetClanMemberLabeledCounter", Method.GET, MemberLabeledCounters + "/{counterID}",
            appID, userID, clanID, label, counterID)
            .Send(callback, error);

    public void UpdateClanMemberLabeledCounterAsync(
        string appID, string userID, string clanID, string label, string counterID, UpdateCounterRequest updateCounterRequest,
        Action<Counter> callback, Action<ApiException> error) =>
        Operation("UpdateClanMemberLabeledCounter", Method.PATCH, MemberLabeledCounters + "/{counterID}",
            appID, userID, clanID, label, counterID)
            .Body(updateCounterRequest).Send(callback, error);

    /// <summary>
    /// The suffix placeholders have no numbers and count on in order: {counterID} is at position 4
    /// and {taskIndex} at 5, counted from zero. A value inserted before them would shift both.
    /// </summary>
    public void GetClanMemberLabeledCounterTaskAsync(
        string appID, string userID, string clanID, string label, string counterID, int? taskIndex,
        Action<Task> callback, Action<ApiException> error) =>
        Operation("GetClanMemberLabeledCounterTask", Method.GET, MemberLabeledCounters + "/{counterID}/tasks/{taskIndex}",
            appID, userID, clanID, label, counterID, taskIndex)
            .Send(callback, error);

    /// <summary>
    /// The path is that of the task with /progress added, so the same six values in the same order
    /// reach the task and its progress.
    /// </summary>
    public void AddClanMemberLabeledCounterTaskProgressAsync(
        string appID, string userID, string clanID, string label, string counterID, int? taskIndex, ProgressRequest progressRequest,
        int? force,
        Action<ProgressResponse> callback, Action<ApiException> error) =>
        Operation("AddClanMemberLabeledCounterTaskProgress", Method.PUT, MemberLabeledCounters + "/{counterID}/tasks/{taskIndex}/progress",
            appID, userID, clanID, label, counterID, taskIndex)
            .Query("force", force).Body(progressRequest).Send(callback, error);
}
