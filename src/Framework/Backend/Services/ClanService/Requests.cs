namespace BrindleCove.Framework.Backend.Services.ClanService;

/// <summary>Somebody asks to become a member.</summary>
public sealed class ClanRequest
{
    public int? clanId { get; set; }
    public long? createTime { get; set; }
    public int? id { get; set; }
    public int? status { get; set; }
    public string? userId { get; set; }
}

public sealed class ClanRequestCreate
{
    public string? userId { get; set; }
}

public sealed class ClanRequestPatchRequest
{
    /// <summary>"cancelled" or "rejected". The local backend takes no other: whoever is let in is added as a member.</summary>
    public string? status { get; set; }
}

public sealed class ClanRequestsResponse
{
    public int? count { get; set; }
    public List<ClanJoinRequest>? items { get; set; }
}

public sealed class ClanJoinRequest
{
    /// <summary>In a clan's list the document of who asks; in a player's list the clan.</summary>
    public object? data { get; set; }
    public ClanRequest? request { get; set; }
}

public sealed class ClanInvitation
{
    public int? clanId { get; set; }
    public long? createTime { get; set; }
    public int? id { get; set; }
    public string? sentBy { get; set; }
    public int? status { get; set; }
    public string? userId { get; set; }
}
