namespace BrindleCove.Framework.Backend.Clans;

/// <summary>How somebody becomes a member of a clan.</summary>
public enum ClanJoinMethods
{
    Open = 0,
    ByRequest = 1,
    ByInvite = 2,
}

/// <summary>What becomes of a request to join. The names travel as they stand.</summary>
public enum ClanJoinRequestResponseStatus
{
    cancelled = 0,
    pending = 1,
    accepted = 2,
    rejected = 3,
}

/// <summary>The backend's words for <see cref="ClanJoinMethods"/>.</summary>
public static class ClanExtentions
{
    private static readonly Dictionary<ClanJoinMethods, string> Words = new()
    {
        [ClanJoinMethods.Open] = "open",
        [ClanJoinMethods.ByRequest] = "by_request",
        [ClanJoinMethods.ByInvite] = "by_invite",
    };

    /// <exception cref="KeyNotFoundException">There is no such method.</exception>
    public static string ToClanJoinString(this ClanJoinMethods method) => Words[method];

    /// <exception cref="InvalidOperationException">The text names none.</exception>
    public static ClanJoinMethods ToClanJoinEnum(this string text) => Words.First(entry => entry.Value == text).Key;
}
