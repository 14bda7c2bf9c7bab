namespace BrindleCove.Calendar;

/// <summary>
/// The names of the calendar's rows. The cave's track, the fair of the merge table and the gangway have the same dates in their own
/// tables: there the game reads them, and the checker holds them to the calendar.
/// </summary>
public static class LiveRows
{
    public const string Season = "season";
    public const string Tides = "tides";
    public const string EnergyBoard = "energyBoard";
    public const string TradeRace = "tradeRace";
    public const string LongWeekend = "longWeekend";
    public const string EchoDays = "echoDays";
    public const string Island = "island";
    public const string Fair = "fair";
    public const string ClanTask = "clanTask";
    public const string Gangway = "gangway";
}
