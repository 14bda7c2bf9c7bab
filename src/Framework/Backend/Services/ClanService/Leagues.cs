/*
 * Plain data for a clan's place in a league and for how clans are spread over leagues. ClanLeague
 * extends BaseClanLeague with the score and its contributions. The nullable members keep a missing
 * value apart from a real zero.
 */
namespace BrindleCove.Framework.Backend.Services.ClanService;

public class BaseClanLeague
{
    public int? groupId { get; set; }
    public long? joinTime { get; set; }
    public int? leagueId { get; set; }
    public int? seasonId { get; set; }
}

public sealed class ClanLeague : BaseClanLeague
{
    public Dictionary<string, int>? contributions { get; set; }
    public int? score { get; set; }
}

public sealed class ClanLeaguesResponse
{
    public List<ClanLeague>? items { get; set; }
}

public sealed class ClanLeagueDistributionResponse
{
    public List<LeagueDistribution>? items { get; set; }
}

/// <summary>
/// Spelled leagueID and seasonID, unlike leagueId and seasonId in BaseClanLeague; renaming either
/// changes the key wherever names are matched exactly.
/// </summary>
public sealed class LeagueDistribution
{
    public int? leagueID { get; set; }
    public int? numClans { get; set; }
    public int? numGroups { get; set; }
    public int? seasonID { get; set; }
}

/// <summary>What <see cref="ClanLeague"/> adds to its base. No call takes or returns it, nor the next one.</summary>
public sealed class ClanLeagueAllOf
{
    public Dictionary<string, int>? contributions { get; set; }
    public int? score { get; set; }
}

/// <summary>
/// Typed as the base, so contributions and score cannot be read through it without a cast.
/// </summary>
public sealed class ClanAllOf { public BaseClanLeague? league { get; set; } }
