namespace BrindleCove.Framework.Backend.Services.EventService;

/// <summary>Something on the backend that begins and ends; not an event island. Times are Unix seconds.</summary>
public sealed class Event
{
    /// <summary>Its settings, as JSON.</summary>
    public string? appData { get; set; }
    public string? appId { get; set; }
    public long endTime { get; set; }
    public int? id { get; set; }
    public string? name { get; set; }
    public long startTime { get; set; }
    public string? taskData { get; set; }
    public string? type { get; set; }
}

public sealed class EventMemberRequest
{
    public string? memberId { get; set; }
    public int? score { get; set; }

    /// <summary>What is shown of the member, as JSON.</summary>
    public string? tag { get; set; }
}

public sealed class EventMember
{
    public int? eventId { get; set; }
    public int? groupId { get; set; }
    public string? groupType { get; set; }
    public long? joinTime { get; set; }

    /// <summary>Where the points of their group count.</summary>
    public string? leaderboardId { get; set; }
    public string? memberId { get; set; }
    public string? memberType { get; set; }
}

public sealed class EventType
{
    public string? appId { get; set; }
    public int? id { get; set; }
    public string? name { get; set; }
}
