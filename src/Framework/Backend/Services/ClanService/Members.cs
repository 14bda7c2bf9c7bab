/*
 * Plain data for clan members: the member itself, what is sent to add or change one, and the
 * answers to listing and deleting. A listed item pairs a ClanMember with a separate document.
 */
namespace BrindleCove.Framework.Backend.Services.ClanService;

public sealed class ClanMember
{
    public int? clanId { get; set; }
    public long? joinTime { get; set; }
    public long? lastActivityTime { get; set; }
    public int? phase { get; set; }
    public int? score { get; set; }

    /// <summary>1 the owner, 2 a member, 3 a moderator.</summary>
    public int? type { get; set; }
    public string? userId { get; set; }
}

public sealed class ClanMemberJoin
{
    public string? sentBy { get; set; }
    public string? userId { get; set; }
}

/// <summary>
/// Carries the type alone, so a member's score or phase cannot be changed through it.
/// </summary>
public sealed class ClanMemberUpdate
{
    public int? type { get; set; }
}

public sealed class ClanMemberDeleteResponse
{
    public string? message { get; set; }
    public string? userId { get; set; }
}

public sealed class ClanMembersResponse
{
    /// <summary>
    /// Set independently of items; nothing here keeps it equal to the length of the list.
    /// </summary>
    public int? count { get; set; }
    public List<ClanMembersResponseItems>? items { get; set; }
}

public sealed class ClanMembersResponseItems
{
    /// <summary>The member's document that was asked for.</summary>
    public object? data { get; set; }
    public ClanMember? member { get; set; }
}

/// <summary>
/// Not nullable, so an unset value reads as 0.
/// </summary>
public sealed class ValueInt
{
    public int value { get; set; }
}
