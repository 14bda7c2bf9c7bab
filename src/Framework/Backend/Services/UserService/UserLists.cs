namespace BrindleCove.Framework.Backend.Services.UserService;

/// <summary>Members by their ids at a vendor.</summary>
public sealed class ListRequest
{
    public List<string>? lst { get; set; }
    public string? vid { get; set; }
}

/// <summary>Members by the kind of their ids.</summary>
public sealed class ListMembersRequest
{
    public Dictionary<string, List<string>>? list { get; set; }
}

public sealed class ListResponse
{
    public List<string>? invalid { get; set; }
    public List<string>? valid { get; set; }
}

public sealed class ListsResponse
{
    public List<List>? list { get; set; }
}

/// <summary>A member of a list.</summary>
public sealed class List
{
    public string? appuid { get; set; }
    public string? uvid { get; set; }
}

/// <summary>A clan as the lists of users show it.</summary>
public class BaseClan
{
    public string? appId { get; set; }
    public string? country { get; set; }
    public long? createTime { get; set; }
    public string? createdBy { get; set; }
    public Dictionary<string, object?>? customData { get; set; }
    public string? description { get; set; }
    public string? emblem { get; set; }
    public string? howToJoin { get; set; }
    public int? id { get; set; }
    public string? language { get; set; }
    public long? lastActivityTime { get; set; }
    public int? memberCount { get; set; }
    public string? name { get; set; }
    public object? req1 { get; set; }
    public object? req2 { get; set; }
    public object? req3 { get; set; }
    public Dictionary<string, int>? requirements { get; set; }
    public int? score { get; set; }
    public int? status { get; set; }
    public int? totalScore { get; set; }
}

public sealed class UserListClan : BaseClan
{
    public BaseClanLeague? league { get; set; }
}

/// <summary>What <see cref="UserListClan"/> adds to its base. No call takes or returns it.</summary>
public sealed class UserListClanAllOf { public BaseClanLeague? league { get; set; } }

public sealed class BaseClanLeague
{
    public int? groupId { get; set; }
    public long? joinTime { get; set; }
    public int? leagueId { get; set; }
    public int? seasonId { get; set; }
}
