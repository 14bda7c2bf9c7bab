using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Services.ScoreService;

/// <summary>A member of a board. Some of its numbers come as texts.</summary>
public class UserLeaderboard
{
    public string? appuid { get; set; }
    public Dictionary<string, int>? custom { get; set; }
    public object? data { get; set; }
    public long? exp { get; set; }

    /// <summary>The member's app user id; where it is missing, <see cref="appuid"/> has it.</summary>
    public string? id { get; set; }

    /// <summary>Unix seconds.</summary>
    public string? join { get; set; }
    public string? lbid { get; set; }

    /// <summary>From 0.</summary>
    public string? rank { get; set; }
    public string? scr { get; set; }
    public string? sta { get; set; }

    /// <summary>What is shown of the member, as JSON.</summary>
    public string? tag { get; set; }
}

public sealed class UserLeaderboardMembersResponseData : UserLeaderboard;

public sealed class LeaderboardsResponse
{
    public string? LastEvaluatedKey { get; set; }
    public List<Leaderboard>? leaderboards { get; set; }
}

public sealed class Leaderboard
{
    public string? appid { get; set; }
    public string? defaultScore { get; set; }
    public string? endTime { get; set; }
    public long? exp { get; set; }
    public string? lbid { get; set; }
    public string? name { get; set; }
    public string? startTime { get; set; }
    public string? status { get; set; }
}

public sealed class JoinUserLeaderboardMemberRequest
{
    public Dictionary<string, int>? custom { get; set; }
    public int? points { get; set; }
    public string? tag { get; set; }
}

public sealed class VoteLeaderboardMemberRequest
{
    public Dictionary<string, int>? customDiff { get; set; }

    /// <summary>Added to what they have.</summary>
    public int? points { get; set; }

    /// <summary>No more is added than leads to this.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public int? total { get; set; }

    /// <summary>What is shown of the member, as JSON.</summary>
    public string? tag { get; set; }
}
