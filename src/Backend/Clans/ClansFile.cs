namespace BrindleCove.Backend.Clans;

/// <summary>The clans that were here before any player, and how often things happen in a clan.</summary>
internal sealed record ClansFile(ClanRow[] Clans, Rhythm Rhythm);

/// <param name="Country">Empty for the player's own.</param>
/// <param name="Level">No higher than the least of all people: those who live there first have other levels in each store.</param>
/// <param name="First">Its members are this neighbour and those after them ..</param>
/// <param name="Friend">.. and on the last place a friend of players.</param>
/// <param name="Weeks">Its age on the day the store was made.</param>
internal sealed record ClanRow(
    int Number, string Name, IReadOnlyDictionary<string, string> Emblem, string Join, string Country, int Level, int First, int Members,
    int Weeks, int? Friend = null)
{
    public IEnumerable<int> People =>
        Enumerable.Range(First, Members - (Friend == null ? 0 : 1)).Concat(Friend is { } friend ? [friend] : []);
}

/// <summary>A bare number at Chat, Ask, News and Move is one chance in so many minutes; at Duet and Weekday one in so many lines.</summary>
/// <remarks>No errand may take longer than <see cref="Errands.LongestDays"/>, or it is done at the next start.</remarks>
/// <param name="Pause">Seconds between the lines of a duet, least and most.</param>
/// <param name="AskFor">The energy that a neighbour wants: as much as players ask for.</param>
/// <param name="HelpMinutes">After so many each, the next neighbour helps one who has asked.</param>
/// <param name="Aid">Seconds until the next neighbour helps a player, least and most.</param>
/// <param name="AidAsleep">So many times as long while everybody sleeps.</param>
/// <param name="AgainMinutes">Where too few live for a whole request, each comes again after so long.</param>
/// <param name="Answer">Seconds until somebody answers a player, least and most.</param>
/// <param name="Nod">
/// Every so many messages somebody says that they haven't understood; else they only nod. In the hour after heavy words every so many that
/// need no answer get one.
/// </param>
/// <param name="SoftMinutes">So long nobody jokes after heavy words.</param>
/// <param name="Accept">Seconds until a clan opens to a player who asks.</param>
internal sealed record Rhythm(
    int Chat, int Duet, int Weekday, int RestDays, int[] Pause,
    int Ask, int OpenAsks, int AskFor, int AskHours, int HelpMinutes,
    int News, int[] NewsTypes, int Move, int NextAfterHours,
    int[] Aid, int AidAsleep, int AgainMinutes, int ThanksADay,
    int[] Answer, int Nod, int AnswersInARow, int RowMinutes, int SoftMinutes, int AwayDays, int Accept,
    FoundedRule Founded, ModeratorRule Moderator, int ApplicantDays, int AnsweredAfterDays, double TasksAWeek);

/// <summary>
/// When neighbours come to a clan that a player has founded: after so many minutes, then every few hours, then every few days.
/// </summary>
/// <param name="Up">So many members the hours bring, and <paramref name="Most"/> the days.</param>
/// <param name="RequestDays">How long somebody waits who has to ask.</param>
internal sealed record FoundedRule(int[] Minutes, int ThenHours, int Up, int ThenDays, int Most, int RequestDays);

/// <summary>What makes a player a moderator of a clan of neighbours.</summary>
internal sealed record ModeratorRule(int Days, int Helps);
