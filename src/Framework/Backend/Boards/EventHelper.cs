using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.EventService;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Boards;

/// <summary>The events of the backend, and the present player's part in them. Error callbacks may be missing.</summary>
public sealed class EventHelper(WispCoreClient client)
{
    private const string Players = "users";

    private readonly ServiceHealth _health = new();

    /// <summary>False for good once the service has failed.</summary>
    public bool IsServiceOk => _health.IsOk;

    private string AppId => client.config.AppId;
    private IGameApi Api => client.EventApi;

    public void GetEvents(int limit, int offset, string? orderBy, Action<List<Event>> callback, Action<ApiException>? error = null) =>
        Api.GetEventsAsync(AppId, limit, offset, orderBy, callback, _health.errorHandle(error));

    public void GetCurrentEvent(Action<Event> callback, Action<ApiException>? error = null) =>
        Api.GetCurrentEventAsync(AppId, callback, _health.errorHandle(error));

    /// <summary>The running event of a type, in any letter case; the error 404 if there is none.</summary>
    public void GetCurrentEvent(string eventType, Action<Event> callback, Action<ApiException>? error = null) =>
        Api.GetCurrentMultiEventsAsync(AppId, events => Choose(events, eventType, "No current event found", callback, error),
            _health.errorHandle(error));

    public void GetNextEvent(Action<Event> callback, Action<ApiException>? error = null) =>
        Api.GetNextEventAsync(AppId, callback, _health.errorHandle(error));

    /// <summary>The next event of a type, in any letter case; the error 404 if there is none.</summary>
    public void GetNextEvent(string eventType, Action<Event> callback, Action<ApiException>? error = null) =>
        Api.GetNextMultiEventsAsync(AppId, events => Choose(events, eventType, "No next event found", callback, error),
            _health.errorHandle(error));

    public void GetEvent(int eventId, Action<Event> callback, Action<ApiException>? error = null) =>
        Api.GetEventAsync(AppId, ToText(eventId), callback, _health.errorHandle(error));

    /// <param name="tag">What others see of the player.</param>
    public void JoinEvent(int eventId, string? tag, Action<EventMember> callback, Action<ApiException>? error = null) =>
        Api.AddEventMemberAsync(
            AppId, ToText(eventId), Players, new EventMemberRequest { memberId = client.appuid, tag = tag }, callback,
            _health.errorHandle(error));

    private static void Choose(List<Event> events, string eventType, string noneFound, Action<Event> callback, Action<ApiException>? error)
    {
        var found = events.Find(candidate => string.Equals(candidate.type, eventType, StringComparison.OrdinalIgnoreCase));
        if (found != null) callback(found);
        else error?.Invoke(new ApiException(StatusCodes.NotFound, noneFound, null));
    }

    private static string ToText(int eventId) => eventId.ToString(CultureInfo.InvariantCulture);
}
