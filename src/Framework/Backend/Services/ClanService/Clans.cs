namespace BrindleCove.Framework.Backend.Services.ClanService;

/// <summary>What its owner decides about a clan.</summary>
public class ClanUpdate
{
    public string? country { get; set; }
    public string? description { get; set; }

    /// <summary>The emblem's parts, as JSON.</summary>
    public string? emblem { get; set; }

    /// <summary>"open", "by_request" or "by_invite".</summary>
    public string? howToJoin { get; set; }
    public string? language { get; set; }
    public string? name { get; set; }

    /// <summary>Under "level" the least level of a new member.</summary>
    public Dictionary<string, int>? requirements { get; set; }
}

public sealed class ClanPartialUpdate : ClanUpdate;

public sealed class ClanCreate : ClanUpdate
{
    public string? createdBy { get; set; }
    public object? customData { get; set; }
}

/// <summary>Times are Unix seconds.</summary>
public sealed class Clan
{
    public string? appId { get; set; }
    public string? country { get; set; }
    public long? createTime { get; set; }
    public string? createdBy { get; set; }
    public Dictionary<string, object?>? customData { get; set; }
    public string? description { get; set; }

    /// <summary>The emblem's parts, as JSON.</summary>
    public string? emblem { get; set; }

    /// <summary>"open", "by_request" or "by_invite".</summary>
    public string? howToJoin { get; set; }
    public int? id { get; set; }
    public string? language { get; set; }
    public long? lastActivityTime { get; set; }
    public long? lastSocialActivityTime { get; set; }
    public int? leagueId { get; set; }
    public int? memberCount { get; set; }
    public string? name { get; set; }
    public object? req1 { get; set; }
    public object? req2 { get; set; }
    public object? req3 { get; set; }

    /// <summary>Under "level" the least level of a new member.</summary>
    public Dictionary<string, int>? requirements { get; set; }
    public int? score { get; set; }
    public int? status { get; set; }
    public int? totalScore { get; set; }
}

public sealed class ClansResponse
{
    public int? count { get; set; }
    public List<Clan>? items { get; set; }
}

/// <summary>A member of <see cref="Clan"/> compared with a value.</summary>
public sealed class ClanFilterItem
{
    public string? name { get; set; }

    /// <summary>"eq", "ne", "lt", "gt" or "contains".</summary>
    public string? op { get; set; }

    /// <summary>Numbers as texts, too.</summary>
    public string? value { get; set; }
}

/// <summary>So many clans that pass all filters. With 1 as its filler it also makes up for what others lack.</summary>
public sealed class ClanFilterListItem
{
    public int? count { get; set; }
    public int? filler { get; set; }
    public List<ClanFilterItem>? filter { get; set; }
}

public sealed class ClanDataPatch
{
    public string? op { get; set; }
    public string? path { get; set; }
    public object? value { get; set; }
}

public sealed class TouchInputRequest
{
    public string? activityType { get; set; }
}
