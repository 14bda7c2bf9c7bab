/*
 * Turns the error strings of the clan service into records that decide which text the player gets.
 * The service's string is looked up in Errors, and the record found there gives a translation key
 * through GetTranslationKey. A string that isn't listed has no entry, not even the one for
 * "unknown", so a lookup must allow for a miss.
 */
namespace BrindleCove.Game.Company.Clans;

/// <summary>Something that the clan service refuses.</summary>
/// <param name="Code">Names the text.</param>
/// <param name="VisibleToUser">Its own text helps the player.</param>
public sealed record ClanApiErrorCode(string Code, int No, bool VisibleToUser)
{
    /// <summary>
    /// A whole key, whereas a Code gets its prefix only in GetTranslationKey.
    /// </summary>
    internal const string UsualKey = "clan-error-default";

    /// <summary>
    /// "bad-words" is visible and gives "clan-error-bad-words"; "bad-request" gives the usual key,
    /// or "clan-error-bad-request" if forced. So hidden codes need a text too wherever force is
    /// used.
    /// </summary>
    public string GetTranslationKey(bool forceShowError) => VisibleToUser || forceShowError ? "clan-error-" + Code : UsualKey;
}

/// <summary>
/// Errors is filled through its indexer, so a key listed twice wouldn't throw: the later entry
/// would silently replace the earlier.
/// </summary>
public static class ClanApiResponses
{
    /// <summary>
    /// These strings are keys of Errors, which compares them exactly, case included.
    /// </summary>
    public const string AlreadyHaveClan = "already-have-clan";
    public const string AlreadyHaveRequest = "already-have-request";
    public const string ClanIsFull = "clan-is-full";
    public const string InvalidClanId = "invalid-clan-id";
    public const string MemberNotFound = "member-not-found";
    public const string NoRequestFound = "no-request-found";
    public const string NotMember = "not-member";
    public const string TooManyClanChange = "too-many-clan-change";
    public const string Forbidden = "forbidden";
    public const string RouteNotFound = "route-not-found";

    /// <summary>By what the service says.</summary>
    public static readonly IReadOnlyDictionary<string, ClanApiErrorCode> Errors = new Dictionary<string, ClanApiErrorCode>
    {
        [ClanIsFull] = new(ClanIsFull, 1, true),
        ["not-meet-requirements"] = new("not-meet-requirements", 2, true),
        ["bad-words"] = new("bad-words", 3, true),
        [NoRequestFound] = new(NoRequestFound, 5, true),
        ["must-send-request"] = new("must-send-request", 6, true),
        ["invalid-user-id"] = new("invalid-user-id", 7, false),
        [InvalidClanId] = new(InvalidClanId, 8, false),
        [AlreadyHaveClan] = new(AlreadyHaveClan, 9, true),
        ["already-have-invitation"] = new("already-have-invitation", 10, false),
        [AlreadyHaveRequest] = new(AlreadyHaveRequest, 11, false),
        [NotMember] = new(NotMember, 12, true),
        [Forbidden] = new(Forbidden, 13, false),
        [MemberNotFound] = new(NotMember, 14, true),
        [TooManyClanChange] = new(TooManyClanChange, 1, true),
        ["app-not-exist"] = new("app-not-exist", 100, false),
        [RouteNotFound] = new(RouteNotFound, 101, false),
        ["bad-request"] = new("bad-request", 102, false),
        ["malformed-request-body"] = new("malformed-request-body", 103, false),
        ["unknown"] = new("unknown", 104, false),
    };
}
