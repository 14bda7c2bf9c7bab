namespace BrindleCove.Framework.Ui.Texts.Durations;

/// <summary>
/// Says when something ends or begins, as people would: "till Sunday". For whatever comes and goes by itself, where a running clock would
/// only press.
/// </summary>
public static class DayWords
{
    /// <summary>Whoever is up at two still calls it today.</summary>
    private const int NightEnds = 4;
    private const int EveningBegins = 17;

    /// <summary>Nobody calls it evening any more.</summary>
    private const int EveningEnds = 22;

    private static readonly string[] Weekdays = ["sunday", "monday", "tuesday", "wednesday", "thursday", "friday", "saturday"];

    public static string Write(TimeFormat format, TimeSpan left, LocalizationManager texts)
    {
        var isTill = format == TimeFormat.Till;
        var now = Time.UtcNow;
        return texts.GetLocalizedString($"ui.time.{(isTill ? "till" : "on")}.{WordFor(OnWall(now), OnWall(now + left), begins: !isTill)}");
    }

    /// <param name="now">On the player's own clock.</param>
    /// <param name="then">When it ends or begins. Their clock may have been put forward or back by then.</param>
    /// <param name="begins">What begins after midnight does so on the new day; what ends then still ends on the old one.</param>
    /// <returns>The end of its text key.</returns>
    public static string WordFor(DateTimeOffset now, DateTimeOffset then, bool begins = false)
    {
        if (then - now < TimeSpan.FromHours(1)) return "soon";
        var night = begins ? 0 : NightEnds;

        // On the stroke of an hour, where a second must not decide, it begins with what follows and ends with what was before.
        var end = then.AddMinutes(begins ? 1 : -1).AddHours(-night);
        var isEvening = end.Hour >= EveningBegins - night;
        return (end.Date - now.AddHours(-NightEnds).Date).Days switch
        {
            0 when end.Hour >= EveningEnds - night => "night",
            0 => isEvening ? "tonight" : "today",
            1 => isEvening ? "tomorrow.evening" : "tomorrow",
            < 7 => Weekdays[(int)end.DayOfWeek],
            < 11 => "week",
            < 18 => "fortnight",
            _ => "weeks",
        };
    }

    private static DateTimeOffset OnWall(DateTime utc) =>
        TimeZoneInfo.ConvertTime(new DateTimeOffset(utc, TimeSpan.Zero), GameLoop.Current.Host.Clock.LocalZone);
}
