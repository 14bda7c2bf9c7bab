namespace BrindleCove.Backend.Clans;

/// <param name="Emblem">The text of the game's emblem.</param>
/// <param name="HowToJoin">One of <see cref="Clans.HowToJoin"/>.</param>
/// <param name="Level">From which on somebody may join.</param>
/// <param name="IsFounded">By a player. All others were here before.</param>
internal sealed record Clan(
    int Id, string Name, string About, string Emblem, string HowToJoin, string Country, string Language, int Level, long Created,
    long LastActivity, long LastTalk, bool IsFounded)
{
    public const int MostMembers = 30;

    /// <summary>Clans of players have ids from this on.</summary>
    public const int FirstFounded = 1001;
}

/// <summary>As the game names it.</summary>
internal static class HowToJoin
{
    public const string Open = "open";
    public const string ByRequest = "by_request";
    public const string ByInvite = "by_invite";
}

/// <summary>The numbers are those of the game.</summary>
internal enum Rank
{
    Owner = 1,
    User = 2,
    Moderator = 3,
}

/// <param name="Number">Of a player or a neighbour.</param>
/// <param name="LastSeen"><see cref="NotYet"/> for a player whom others have let in, until they look in.</param>
/// <param name="Helps">How often they have helped others of this clan.</param>
internal sealed record Member(long Number, int Clan, Rank Rank, long Joined, long LastSeen, int Helps)
{
    public const int MostModerators = 2;
    public const long NotYet = 0;

    /// <summary>They see who asks to come in, answer it, and tell the others.</summary>
    public bool MayLetIn => Rank is Rank.Owner or Rank.Moderator;
}

/// <summary>What only clans refuse. The game has a text of its own for most of it.</summary>
internal static class ClanRefusal
{
    public static readonly Outcome Full = Outcome.Refused(403, "clan-is-full");
    public static readonly Outcome LevelTooLow = Outcome.Refused(403, "not-meet-requirements");
    public static readonly Outcome AskFirst = Outcome.Refused(403, "must-send-request");
    public static readonly Outcome HasClan = Outcome.Refused(403, "already-have-clan");
    public static readonly Outcome HasAsked = Outcome.Refused(403, "already-have-request");
    public static readonly Outcome NoMember = Outcome.Refused(403, "not-member");
    public static readonly Outcome UnknownClan = Outcome.Refused(404, "invalid-clan-id");
    public static readonly Outcome UnknownMember = Outcome.Refused(404, "member-not-found");
    public static readonly Outcome UnknownRequest = Outcome.Refused(404, "no-request-found");
    public static readonly Outcome UnknownCounter = Outcome.Refused(404, "counter-not-found");
    public static readonly Outcome TooMuchNews = Outcome.Refused(429, "too-much-news");
}
