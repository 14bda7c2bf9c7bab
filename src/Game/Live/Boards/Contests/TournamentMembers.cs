using System.Text.Json;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>What others see of somebody on a board. It travels as JSON with these names.</summary>
public sealed record TournamentMemberData(string? Name, string? FacebookId, int AvatarId)
{
    private static readonly TournamentMemberData Unknown = new(WispCommonData.NoName, null, -1);

    /// <summary>Never fails: whoever can't be read gets the usual name.</summary>
    public static TournamentMemberData Read(string? tag)
    {
        try
        {
            return JsonSerializer.Deserialize<TournamentMemberData>(tag ?? "null") ?? Unknown;
        }
        catch (JsonException)
        {
            return Unknown;
        }
    }

    public string Write() => JsonSerializer.Serialize(this);
}

/// <param name="Rank">From 1.</param>
public sealed record TournamentMember(string UserId, int Score, long JoinTime, int Rank, TournamentMemberData MemberData)
{
    /// <summary>The others wear their number.</summary>
    public bool HasMedal => Rank <= 3;
}

/// <param name="Members">By rank.</param>
public sealed record TournamentMembers(IReadOnlyList<TournamentMember> Members);
