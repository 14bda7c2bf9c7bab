/*
 * Puts together the searches for the clan list and mixes friends' clans into what they bring.
 * FindAny sends several groups of filters at once, from close matches to loose ones, while
 * FindByName sends an exact group and one for names that contain the text. Both go through
 * ClanDirectory, and both answers pass through AddFriends, which turns clans into entries. A
 * failed search arrives there as an empty list, so friends' clans can still be shown, and
 * HasFailed tells it from a search that found nothing.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Friends;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Company.Clans.Search;

/// <summary>A clan in the list.</summary>
/// <param name="Friend">Somebody there whom the player knows.</param>
public sealed record ClanEntry(ClanData Clan, FriendInfo? Friend);

/// <summary>Which friends' clans have a place of their own at the top.</summary>
public enum IncludeFriendOption
{
    None = 0,

    /// <summary>At most one that is full.</summary>
    NotFullOnly = 1,

    /// <summary>A few full ones, too.</summary>
    All = 2,
}

/// <summary>Finds clans for a player who has none: lively ones that suit them, or those of a name.</summary>
public sealed class ClanSearch
{
    private const int FullFriendClans = 4;
    /// <summary>
    /// Caps only the group of exact names; the clans that merely contain the text come through the
    /// filler group.
    /// </summary>
    private const int MostOfName = 40;

    [Inject] private readonly ClanDirectory _clanDirectory = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly FriendClanInfoManager _friendClanInfoManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly UserManager _userManager = null!;

    private static readonly OrderMethod LivelyFirst =
        ClanFilterFactory.CreateOrderMethod(ClanCompareableParameters.LastActivityTime, OrderType.DESC);

    /// <summary>
    /// Leaves out clans that can be joined by invitation only, which a search by name would
    /// otherwise list.
    /// </summary>
    private static readonly ClanFilterItem Findable = ClanFilterFactory.CreateFilter(
        ClanCompareableParameters.HowToJoin, ClanCompareOperations.NotEquals, ClanJoinMethods.ByInvite.ToClanJoinString());

    /// <inheritdoc cref="ClanDirectory.HasSearchFailed"/>
    public bool HasFailed => _clanDirectory.HasSearchFailed;

    /// <summary>Clans in which somebody of their level finds company.</summary>
    public void FindAny(IncludeFriendOption friends, Action<IReadOnlyList<ClanEntry>> callback) =>
        _clanDirectory.SearchClansWithMultiFilter(
            GetAdvanceMultiSearchInputs(), LivelyFirst,
            new() { [ClanRequirementType.Level.ToRequirementString()] = _levelManager.GetLevel() },
            clans => callback(AddFriends(clans, friends)));

    /// <summary>Those that are called so, then those in whose name it is.</summary>
    public void FindByName(string name, Action<IReadOnlyList<ClanEntry>> callback) =>
        _clanDirectory.SearchClansWithMultiFilter(
            [
                Group(MostOfName, null, Named(ClanCompareOperations.Equals, name), Findable),
                Group(0, 1, Named(ClanCompareOperations.Contains, name), Findable),
            ],
            LivelyFirst, [], clans => callback(AddFriends(clans, IncludeFriendOption.None)));

    private static ClanFilterItem Named(ClanCompareOperations operation, string name) =>
        ClanFilterFactory.CreateFilter(ClanCompareableParameters.Name, operation, name);

    /// <summary>
    /// A group brings up to count clans of its own. With count 0 and a filler it serves only to
    /// make up for what the others lack.
    /// </summary>
    private static ClanFilterListItem Group(int count, int? filler, params List<ClanFilterItem> filter) =>
        new() { count = count, filler = filler, filter = filter };

    /// <summary>
    /// Made anew for each search, since the country and the two time limits depend on the player
    /// and the moment. The counts add up to 5 + 2 + 2 + 1 + 5 = 15; the filler group adds none of
    /// its own.
    /// </summary>
    private List<ClanFilterListItem> GetAdvanceMultiSearchInputs()
    {
        var country = ClanFilterFactory.CreateFilter(ClanCompareableParameters.Country, ClanCompareOperations.Equals,
            _userManager.GetUserApp()?.cntc ?? "");
        var talks = Since(ClanCompareableParameters.LastSocialActivityTime, "Clan.Search.AllowedLastSocialActivityTime",
            _clanHelpManager.AllowedLastSocialActivityTime);
        var lives = Since(ClanCompareableParameters.LastActivityTime, "Clan.Search.AllowedLastActivityTime",
            _clanHelpManager.AllowedLastActivityTime);
        // Large goes with notFull, so 15 members up to one below the maximum; small goes with
        // LessThan15, so 5 to 14. The two size classes don't overlap, and neither lets in a full
        // clan.
        var (open, large, small, notFull) =
            (ClanFilterFactory.Open, ClanFilterFactory.GreaterThan14, ClanFilterFactory.GreaterThan4, ClanFilterFactory.LessThan30);
        // The filler group is the loosest: it drops the lower size limit and the demand for recent
        // talk, but still wants an open English clan with room and some activity.
        return
        [
            Group(5, null, large, notFull, open, country, talks, lives),
            Group(2, null, small, ClanFilterFactory.LessThan15, open, country, talks, lives),
            Group(2, null, large, notFull, open, ClanFilterFactory.LangEn, talks, lives),
            Group(1, null, small, ClanFilterFactory.LessThan15, open, ClanFilterFactory.LangEn, talks, lives),
            Group(0, 1, notFull, open, ClanFilterFactory.LangEn, lives),
            Group(5, null, notFull, ClanFilterFactory.Request, country, talks, lives),
        ];
    }

    private ClanFilterItem Since(ClanCompareableParameters field, string key, int usualSeconds)
    {
        // The oldest time still allowed: at server time 1,000,000 with 3,600 seconds it is
        // 996,400, and only clans active later than that pass.
        var time = Timestamp.GetServerTimeInSeconds() - _configurationManager.GetIntConfiguration(key, usualSeconds);
        return ClanFilterFactory.CreateFilter(field, ClanCompareOperations.GreaterThan,
            time.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Friends' clans come first, then the found ones that aren't among them.
    /// </summary>
    private List<ClanEntry> AddFriends(IReadOnlyList<ClanData> found, IncludeFriendOption option)
    {
        // This dictionary compares clans by id, so a found clan matches a friend's clan though
        // they are different objects.
        var known = _friendClanInfoManager.GetClans();
        var fullOnes = option == IncludeFriendOption.All ? FullFriendClans : 1;
        // Only a full clan uses up the allowance, as the count is not touched when the first test
        // holds. With 1, the first full clan passes and the second meets 0 and is dropped; it is
        // left out of the found ones as well. The query counts down as it runs, so it must be run
        // just once, as the line below does.
        var clans = option == IncludeFriendOption.None
            ? found
            : known.Keys.Where(clan => !clan.IsFull || fullOnes-- > 0).Concat(found.Where(clan => !known.ContainsKey(clan)));
        // The index 0 is there whenever the clan is known, since GetClans starts each list with a
        // friend. Even with None a found clan gets its friend; that option only takes away the
        // place at the top.
        return [.. clans.Select(clan => new ClanEntry(clan, known.GetValueOrDefault(clan)?[0]))];
    }
}
