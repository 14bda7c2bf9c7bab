/*
 * Turns calls about events into HTTP requests: Operation gets the operation's name, the verb, a
 * path template and the values for its placeholders, then paging or a body is chained on where
 * needed, and Send takes the two callbacks. The methods return nothing, so results and
 * ApiExceptions are handed over through those callbacks. Reads come in pairs on one path: the Get
 * form sends GET for typed data, the Check form sends HEAD for a JsonObject. Adding a member is
 * the one call that writes. The class declares no state beyond its path templates, and no call
 * here depends on an earlier one.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.EventService;

/// <inheritdoc cref="IGameApi"/>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled), IGameApi
{
    /// <summary>
    /// Callers pass the values in the order of the placeholders, appId first. The paths for single
    /// events and for members are built on this one, so a placeholder added here needs a further
    /// argument in those calls too.
    /// </summary>
    private const string Events = "/apps/{appId}/events";
    /// <summary>
    /// The kind of resource is itself a path segment, so one set of methods serves different kinds:
    /// app "a", type "users" and id "7" stand for /apps/a/users/7/events.
    /// </summary>
    private const string ResourceEvents = "/apps/{appId}/{resourceType}/{resourceId}/events";
    /// <summary>
    /// Never used bare: the methods append /current, /next or /previous.
    /// </summary>
    private const string MultiEvents = "/apps/{appId}/multievents";
    private const string EventTypes = "/apps/{appId}/event-types";
    /// <summary>
    /// Takes appId, eventId and memberResourceId in that order. The calls for a single member
    /// append /{memberId} and so pass a fourth value.
    /// </summary>
    private const string EventMembers = Events + "/{eventId}/{memberResourceId}";

    /// <summary>
    /// Paging and order are passed on as given, null included; no default or range check is applied
    /// here.
    /// </summary>
    public void GetEventsAsync(
        string appId, int? limit, int? offset, string? orderBy, Action<List<Event>> callback, Action<ApiException> error) =>
        Operation("GetEvents", Method.GET, Events, appId).Limit(limit, offset, orderBy).Send(callback, error);

    /// <summary>
    /// Takes the same paging as GetEventsAsync, so both can ask about the same slice of the list.
    /// HTTP gives a HEAD response no body, so the events themselves come from the GET form.
    /// </summary>
    public void CheckEventsAsync(
        string appId, int? limit, int? offset, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckEvents", Method.HEAD, Events, appId).Limit(limit, offset, orderBy).Send(callback, error);

    /// <summary>
    /// The id is text here while Event.id is an int?, so a caller holding an Event must convert it.
    /// An eventId of "current" would give the same path as GetCurrentEventAsync.
    /// </summary>
    public void GetEventAsync(string appId, string eventId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetEvent", Method.GET, Events + "/{eventId}", appId, eventId).Send(callback, error);

    public void CheckEventAsync(string appId, string eventId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckEvent", Method.HEAD, Events + "/{eventId}", appId, eventId).Send(callback, error);

    /// <summary>
    /// The fixed word "base" stands where GetEventAsync has the id, so appId is the one value to
    /// fill in.
    /// </summary>
    public void GetBaseEventAsync(string appId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetBaseEvent", Method.GET, Events + "/base", appId).Send(callback, error);

    public void CheckBaseEventAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckBaseEvent", Method.HEAD, Events + "/base", appId).Send(callback, error);

    /// <summary>
    /// No time is sent with the request, so the backend decides which event counts as current.
    /// </summary>
    public void GetCurrentEventAsync(string appId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetCurrentEvent", Method.GET, Events + "/current", appId).Send(callback, error);

    public void CheckCurrentEventAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckCurrentEvent", Method.HEAD, Events + "/current", appId).Send(callback, error);

    /// <summary>
    /// Sends no reference event or time; what comes next is the backend's choice, not a step from
    /// an Event the caller already holds.
    /// </summary>
    public void GetNextEventAsync(string appId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetNextEvent", Method.GET, Events + "/next", appId).Send(callback, error);

    public void CheckNextEventAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckNextEvent", Method.HEAD, Events + "/next", appId).Send(callback, error);

    /// <summary>
    /// Like the next event, this is not relative to anything the caller passes, so repeating the
    /// call doesn't walk further back by itself.
    /// </summary>
    public void GetPreviousEventAsync(string appId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetPreviousEvent", Method.GET, Events + "/previous", appId).Send(callback, error);

    public void CheckPreviousEventAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPreviousEvent", Method.HEAD, Events + "/previous", appId).Send(callback, error);

    /// <summary>
    /// Same result type and paging as GetEventsAsync, but the path names a resource within the app.
    /// The values must stay in the order appId, resourceType, resourceId: all are strings, so the
    /// compiler won't notice a swap.
    /// </summary>
    public void GetEventsByResourceAsync(
        string appId, string resourceType, string resourceId, int? limit, int? offset, string? orderBy,
        Action<List<Event>> callback, Action<ApiException> error) =>
        Operation("GetEventsByResource", Method.GET, ResourceEvents, appId, resourceType, resourceId)
            .Limit(limit, offset, orderBy).Send(callback, error);

    public void CheckEventsByResourceAsync(
        string appId, string resourceType, string resourceId, int? limit, int? offset, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckEventsByResource", Method.HEAD, ResourceEvents, appId, resourceType, resourceId)
            .Limit(limit, offset, orderBy).Send(callback, error);

    /// <summary>
    /// The event's id comes last among the four path values, after the resource that ResourceEvents
    /// describes.
    /// </summary>
    public void GetEventByResourceAsync(
        string appId, string resourceType, string resourceId, string eventId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetEventByResource", Method.GET, ResourceEvents + "/{eventId}", appId, resourceType, resourceId, eventId)
            .Send(callback, error);

    public void CheckEventByResourceAsync(
        string appId, string resourceType, string resourceId, string eventId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckEventByResource", Method.HEAD, ResourceEvents + "/{eventId}", appId, resourceType, resourceId, eventId)
            .Send(callback, error);

    /// <summary>
    /// Asks for the current event under one resource; GetCurrentEventAsync asks the same of the app
    /// as a whole, on a different path.
    /// </summary>
    public void GetCurrentEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetCurrentEventByResource", Method.GET, ResourceEvents + "/current", appId, resourceType, resourceId)
            .Send(callback, error);

    public void CheckCurrentEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckCurrentEventByResource", Method.HEAD, ResourceEvents + "/current", appId, resourceType, resourceId)
            .Send(callback, error);

    public void GetNextEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetNextEventByResource", Method.GET, ResourceEvents + "/next", appId, resourceType, resourceId).Send(callback, error);

    public void CheckNextEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckNextEventByResource", Method.HEAD, ResourceEvents + "/next", appId, resourceType, resourceId).Send(callback, error);

    /// <summary>
    /// Differs from the current and next forms just in the last path segment and the operation's
    /// name, which have to be kept in step.
    /// </summary>
    public void GetPreviousEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<Event> callback, Action<ApiException> error) =>
        Operation("GetPreviousEventByResource", Method.GET, ResourceEvents + "/previous", appId, resourceType, resourceId)
            .Send(callback, error);

    public void CheckPreviousEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPreviousEventByResource", Method.HEAD, ResourceEvents + "/previous", appId, resourceType, resourceId)
            .Send(callback, error);

    /// <summary>
    /// Hands over a list, where GetCurrentEventAsync hands over one Event, so callers must cope
    /// with several entries or an empty list.
    /// </summary>
    public void GetCurrentMultiEventsAsync(string appId, Action<List<Event>> callback, Action<ApiException> error) =>
        Operation("GetCurrentMultiEvents", Method.GET, MultiEvents + "/current", appId).Send(callback, error);

    /// <summary>Misspelt, as the service's own description has it.</summary>
    public void CheckCurrentMutliEventsAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckCurrentMutliEvents", Method.HEAD, MultiEvents + "/current", appId).Send(callback, error);

    /// <summary>
    /// Takes no paging, unlike GetEventsAsync, although the result is a list as well.
    /// </summary>
    public void GetNextMultiEventsAsync(string appId, Action<List<Event>> callback, Action<ApiException> error) =>
        Operation("GetNextMultiEvents", Method.GET, MultiEvents + "/next", appId).Send(callback, error);

    public void CheckNextMultiEventsAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckNextMultiEvents", Method.HEAD, MultiEvents + "/next", appId).Send(callback, error);

    public void GetPreviousMultiEventsAsync(string appId, Action<List<Event>> callback, Action<ApiException> error) =>
        Operation("GetPreviousMultiEvents", Method.GET, MultiEvents + "/previous", appId).Send(callback, error);

    public void CheckPreviousMultiEventsAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPreviousMultiEvents", Method.HEAD, MultiEvents + "/previous", appId).Send(callback, error);

    /// <summary>
    /// The request may be null, which is why it goes through OptionalBody. The member's id travels
    /// in that body and not in the path, whereas GetEventMemberAsync puts it in the path. The
    /// answer is an EventMember, which has no score or tag.
    /// </summary>
    public void AddEventMemberAsync(
        string appId, string eventId, string memberResourceId, EventMemberRequest? eventMemberRequest,
        Action<EventMember> callback, Action<ApiException> error) =>
        Operation("AddEventMember", Method.POST, EventMembers, appId, eventId, memberResourceId)
            .OptionalBody(eventMemberRequest).Send(callback, error);

    /// <summary>
    /// Needs four path values, the member's id last; they are all strings, so their order is not
    /// checked by the compiler.
    /// </summary>
    public void GetEventMemberAsync(
        string appId, string eventId, string memberResourceId, string memberId, Action<EventMember> callback, Action<ApiException> error) =>
        Operation("GetEventMember", Method.GET, EventMembers + "/{memberId}", appId, eventId, memberResourceId, memberId)
            .Send(callback, error);

    public void CheckEventMemberAsync(
        string appId, string eventId, string memberResourceId, string memberId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckEventMember", Method.HEAD, EventMembers + "/{memberId}", appId, eventId, memberResourceId, memberId)
            .Send(callback, error);

    /// <summary>
    /// Reads the types from a path beside the events, not below them, so no event id is involved.
    /// </summary>
    public void GetEventTypesAsync(string appId, Action<List<EventType>> callback, Action<ApiException> error) =>
        Operation("GetEventTypes", Method.GET, EventTypes, appId).Send(callback, error);

    public void CheckEventTypesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckEventTypes", Method.HEAD, EventTypes, appId).Send(callback, error);
}
