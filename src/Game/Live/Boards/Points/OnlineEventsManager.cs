using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Points;

/// <summary>Finds who counts the points of a kind of contest.</summary>
public sealed class OnlineEventsManager : Service
{
    [Inject] private readonly List<IOnlineEventHandler> _handlers = [];

    public override IReadOnlyList<IService?> GetDependencies() => _handlers;

    public bool CanJoinEvent(EventType type) => TryGetHandler(type)?.CanJoinEvent() == true;
    public void TryJoinToEvent(EventType type) => TryGetHandler(type)?.TryJoinEvent();
    public bool IsJoiningToEvent(EventType type) => TryGetHandler(type)?.IsJoiningEvent() == true;
    public bool IsJoinedToEvent(EventType type) => TryGetHandler(type)?.IsJoinedEvent() == true;
    public float GetRemainingEventTime(EventType type) => TryGetHandler(type)?.GetRemainingTime() ?? 0;
    public int GetScore(EventType type) => (TryGetHandler(type) as IScoreOnlineEventHandler)?.GetScore() ?? 0;

    /// <summary>None, with a line in the log, for a contest without points.</summary>
    public BoardPoints? PointsOf(EventType type) => TryGetHandler(type) as BoardPoints;

    /// <summary>The kinds of contests that have a board.</summary>
    public IEnumerable<EventType> BoardTypes => _handlers.OfType<BoardPoints>().Select(points => points.GetEventType());

    /// <summary>The kinds of contests for which the player is old enough; none for whoever wants no company.</summary>
    public List<EventType> GetOpenTypes() =>
        [.. _handlers.OfType<BoardPoints>().Where(points => points.IsOpen).Select(points => points.GetEventType())];

    private IOnlineEventHandler? TryGetHandler(EventType type)
    {
        var handler = _handlers.Find(candidate => candidate.GetEventType() == type);
        if (handler == null)
            LogManager.sendLogErrorEvent(
                "Handler not exist for event!", LogPriority.HIGH, nameof(OnlineEventsManager), nameof(TryGetHandler),
                new Dictionary<string, object?> { ["EventType:"] = type.ToString() });
        return handler;
    }
}
