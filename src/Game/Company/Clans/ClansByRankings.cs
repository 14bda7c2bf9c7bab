namespace BrindleCove.Game.Company.Clans;

/// <summary>A page of the best clans, and what was asked to get it.</summary>
public sealed record ClansByRankings(string Type, int SeasonId, int Limit, int Offset, IReadOnlyList<ClanData> ClansByRankingsList)
{
    public bool IsIdenticalRequest(string type, int seasonId, int offset, int limit) =>
        (Type, SeasonId, Offset, Limit) == (type, seasonId, offset, limit);
}
