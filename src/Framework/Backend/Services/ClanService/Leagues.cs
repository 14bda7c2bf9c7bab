namespace BrindleCove.Framework.Backend.Services.ClanService;

public class BaseClanLeague
{
    public int? groupId { get; set; }
    public int? joinTime { get; set; }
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

public sealed class LeagueDistribution
{
    public int? leagueID { get; set; }
    public int? numClans { get; set; }
    public int? numGroups { get; set; }
    public int? seasonID { get; set; }
}
