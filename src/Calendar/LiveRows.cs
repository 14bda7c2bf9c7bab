namespace BrindleCove.Calendar;

/// <summary>The rows of the calendar that code asks for.</summary>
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
