using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Company.Clans.Search;

/// <summary>Finds clans, whether or not the player has one. A search that fails finds none.</summary>
public sealed class ClanDirectory
{
    private const int _clanLeaderboardCacheDuration = 1000;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ClanManager _clanManager = null!;

    private ClansByRankings? _clansByRankings;
    private LastHeard _lastClansByRankingsCheck;

    /// <summary>The last search has failed, so it says nothing that it found none.</summary>
    public bool HasSearchFailed { get; private set; }

    private ClanHelper Helper => new(_userManager.client!);

    public void GetClanInfo(int clanId, Action<ClanData> callback, Action<ApiException> error) =>
        Helper.GetClan(ClanHome.ToText(clanId), clan => callback(new(clan)), error);

    /// <param name="requirementFilters">What the player has, such as their level: clans that ask for more are left out.</param>
    /// <param name="isRandom">Any that fit, instead of always the same.</param>
    public void SearchClans(
        List<ClanFilterItem> filters, OrderMethod orderBy, Dictionary<string, object?> requirementFilters, bool isRandom,
        Action<IReadOnlyList<ClanData>> callback) =>
        Helper.GetClans(filters, orderBy, isRandom, requirementFilters, 0, 0, answer => EndSearch(callback, Read(answer)),
            _ => EndSearch(callback, null));

    /// <summary>Several searches at once. Each says how many clans it may bring, or that it makes up for what others lack.</summary>
    /// <param name="requirementFilters">As for <see cref="SearchClans"/>.</param>
    public void SearchClansWithMultiFilter(
        List<ClanFilterListItem> multiFilters, OrderMethod orderBy, Dictionary<string, object?> requirementFilters,
        Action<IReadOnlyList<ClanData>> callback) =>
        Helper.GetClansWithMultiSearch(multiFilters, orderBy, requirementFilters, answer => EndSearch(callback, Read(answer)),
            _ => EndSearch(callback, null));

    /// <summary>Those in one group of a league.</summary>
    public void GetGroupClans(int groupId, Action<IReadOnlyList<ClanData>> callback, OrderMethod? order = null) =>
        Helper.GetGroupClans(groupId, answer => callback(Read(answer)), _ => callback([]), order);

    /// <summary>Of the player's clan.</summary>
    public void GetLeagueHistory(int limit, Action<IReadOnlyList<ClanLeague>> callback, Action<ApiException> error) =>
        Helper.GetClanLeagueHistory(ClanHome.ToText(_clanManager.ActiveClanID), 0, limit, answer => callback(answer.items ?? []), e =>
        {
            LogManager.sendLogErrorEvent("Cannot get clan league history. Check Details!", LogPriority.HIGH, nameof(ClanManager),
                nameof(GetLeagueHistory), e.GetExtra());
            error(e);
        });

    /// <param name="useCachedData">The page of the last answer will do, if it is the same one and not too old.</param>
    public void GetClansByRankings(
        bool useCachedData, string type, int seasonId, int offset, int limit, Action<IReadOnlyList<ClanData>> callback,
        Action<ApiException> error)
    {
        if (useCachedData && _lastClansByRankingsCheck.IsWithin(_clanLeaderboardCacheDuration)
            && _clansByRankings?.IsIdenticalRequest(type, seasonId, offset, limit) == true)
        {
            callback(_clansByRankings.ClansByRankingsList);
            return;
        }

        Helper.GetClansByRankings(type, seasonId, offset, limit, answer =>
        {
            (_clansByRankings, _lastClansByRankingsCheck) = (new(type, seasonId, limit, offset, Read(answer)), LastHeard.Now);
            callback(_clansByRankings.ClansByRankingsList);
        }, error);
    }

    private void EndSearch(Action<IReadOnlyList<ClanData>> callback, List<ClanData>? found)
    {
        HasSearchFailed = found == null;
        callback(found ?? []);
    }

    private static List<ClanData> Read(ClansResponse answer) => [.. (answer.items ?? []).Select(clan => new ClanData(clan))];
}
