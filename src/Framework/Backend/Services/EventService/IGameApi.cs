/*
 * Describes asynchronous access to events, their types and their members, so that callers needn't
 * depend on the class that sends the requests. Each method returns void and takes a callback for
 * the result and another for an ApiException, so follow-up work belongs in the callbacks and not
 * after the call. Get methods deliver typed data and Check methods a JsonObject for the same
 * target. Methods with ByResource in their name narrow the question to one resource of the app.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Services.EventService;

/// <summary>Events of the backend that last for a time, and who takes part.</summary>
public interface IGameApi
{
    /// <summary>
    /// The one method that changes anything. The request is optional, but the callback still
    /// expects an EventMember.
    /// </summary>
    void AddEventMemberAsync(
        string appId, string eventId, string memberResourceId, EventMemberRequest? eventMemberRequest,
        Action<EventMember> callback, Action<ApiException> error);
    /// <summary>
    /// Takes no event id, since the base event is found by the app alone.
    /// </summary>
    void CheckBaseEventAsync(string appId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckCurrentEventAsync(string appId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckCurrentEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// The spelling is part of the contract: changing it means changing the implementation and the
    /// callers together.
    /// </summary>
    void CheckCurrentMutliEventsAsync(string appId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckEventAsync(string appId, string eventId, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// The resource comes before the event id; all four are strings, so a mix-up compiles.
    /// </summary>
    void CheckEventByResourceAsync(
        string appId, string resourceType, string resourceId, string eventId, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Identifies the member by the event, memberResourceId and memberId together.
    /// </summary>
    void CheckEventMemberAsync(
        string appId, string eventId, string memberResourceId, string memberId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckEventTypesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Takes the same paging values as GetEventsAsync; null is allowed for each of the three.
    /// </summary>
    void CheckEventsAsync(string appId, int? limit, int? offset, string? orderBy, Action<JsonObject> callback, Action<ApiException> error);
    void CheckEventsByResourceAsync(
        string appId, string resourceType, string resourceId, int? limit, int? offset, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error);
    void CheckNextEventAsync(string appId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckNextEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckNextMultiEventsAsync(string appId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckPreviousEventAsync(string appId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckPreviousEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<JsonObject> callback, Action<ApiException> error);
    void CheckPreviousMultiEventsAsync(string appId, Action<JsonObject> callback, Action<ApiException> error);
    void GetBaseEventAsync(string appId, Action<Event> callback, Action<ApiException> error);
    /// <summary>
    /// Delivers one Event; GetCurrentMultiEventsAsync is the form for several at once.
    /// </summary>
    void GetCurrentEventAsync(string appId, Action<Event> callback, Action<ApiException> error);
    void GetCurrentEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<Event> callback, Action<ApiException> error);
    void GetCurrentMultiEventsAsync(string appId, Action<List<Event>> callback, Action<ApiException> error);
    /// <summary>
    /// Takes the id as a string, though Event.id is an int?.
    /// </summary>
    void GetEventAsync(string appId, string eventId, Action<Event> callback, Action<ApiException> error);
    void GetEventByResourceAsync(
        string appId, string resourceType, string resourceId, string eventId, Action<Event> callback, Action<ApiException> error);
    /// <summary>
    /// Delivers the same type as AddEventMemberAsync, so both answers can be handled by the same
    /// code.
    /// </summary>
    void GetEventMemberAsync(
        string appId, string eventId, string memberResourceId, string memberId, Action<EventMember> callback, Action<ApiException> error);
    void GetEventTypesAsync(string appId, Action<List<EventType>> callback, Action<ApiException> error);
    void GetEventsAsync(string appId, int? limit, int? offset, string? orderBy, Action<List<Event>> callback, Action<ApiException> error);
    /// <summary>
    /// Pages through one resource's events, while GetEventsAsync pages through those of the app.
    /// </summary>
    void GetEventsByResourceAsync(
        string appId, string resourceType, string resourceId, int? limit, int? offset, string? orderBy,
        Action<List<Event>> callback, Action<ApiException> error);
    void GetNextEventAsync(string appId, Action<Event> callback, Action<ApiException> error);
    void GetNextEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<Event> callback, Action<ApiException> error);
    /// <summary>
    /// Delivers a list without offering a limit or an offset.
    /// </summary>
    void GetNextMultiEventsAsync(string appId, Action<List<Event>> callback, Action<ApiException> error);
    void GetPreviousEventAsync(string appId, Action<Event> callback, Action<ApiException> error);
    void GetPreviousEventByResourceAsync(
        string appId, string resourceType, string resourceId, Action<Event> callback, Action<ApiException> error);
    void GetPreviousMultiEventsAsync(string appId, Action<List<Event>> callback, Action<ApiException> error);
}
