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
        return texts.GetLocalizedString($"ui.time.{(isTill ? "till" : "on")}.{WordFor(Time.LocalNow, left, begins: !isTill)}");
    }

    /// <param name="now">On the player's own clock.</param>
    /// <param name="left">Until it ends or begins.</param>
    /// <param name="begins">What begins after midnight does so on the new day; what ends then still ends on the old one.</param>
    /// <returns>The end of its text key.</returns>
    public static string WordFor(DateTime now, TimeSpan left, bool begins = false)
    {
        if (left < TimeSpan.FromHours(1)) return "soon";
        var night = begins ? 0 : NightEnds;
        var end = (now + left).AddHours(-night);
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
}
