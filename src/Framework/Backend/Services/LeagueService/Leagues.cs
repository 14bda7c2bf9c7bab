/*
 * Holds the data read about seasons, their leagues, and groups with their scores; a Group refers
 * to its season and league by id, while a Season can carry its League objects.
 */
namespace BrindleCove.Framework.Backend.Services.LeagueService;

public sealed class Season
{
    public string? appData { get; set; }
    public string? appId { get; set; }
    public long? endTime { get; set; }
    public long? id { get; set; }
    public string? name { get; set; }
    public long? startTime { get; set; }
    public string? status { get; set; }
    /// <summary>
    /// May be null, which is not the same as an empty list, so check before looping.
    /// </summary>
    public List<League>? leagues { get; set; }
}

public sealed class League
{
    public string? appData { get; set; }
    public string? appId { get; set; }
    public string? description { get; set; }
    public int? groupCapacity { get; set; }
    public long? baseLeagueId { get; set; }
    public int? level { get; set; }
    public int? lowerBand { get; set; }
    public int? minGroupSize { get; set; }
    public string? name { get; set; }
    public int? status { get; set; }
    public int? upperBand { get; set; }
}

public sealed class Group
{
    public long? id { get; set; }
    public long? leagueId { get; set; }
    public List<GroupScore>? scores { get; set; }
    public long? seasonId { get; set; }
}

public sealed class GroupScore
{
    /// <summary>
    /// Not nullable, unlike the ids in Group: a value never set reads as 0.
    /// </summary>
    public long ownerId { get; set; }
    public long score { get; set; }
}
