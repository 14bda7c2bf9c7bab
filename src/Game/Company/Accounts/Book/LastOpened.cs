using System.Globalization;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Company.Accounts.Book;

/// <summary>When a page was last opened, as one would say it.</summary>
public static class LastOpened
{
    private const string Texts = "harbourbook.opened.";
    private const int DaysOfWeek = 7;

    /// <summary>By then the same month may have come round again.</summary>
    private const int LongAgo = 335;

    /// <summary>A text key, by the player's own days.</summary>
    public static string KeyOf(long opened) =>
        KeyOf(TimeUtils.SecondsToLocalDateTime(opened), TimeUtils.SecondsToLocalDateTime(Timestamp.GetServerTimeInSeconds()));

    private static string KeyOf(DateTime opened, DateTime now)
    {
        var days = (now.Date - opened.Date).Days;
        var weeks = (MondayOf(now) - MondayOf(opened)).Days / DaysOfWeek;
        return Texts + (days, weeks) switch
        {
            ( <= 0, _) => "today",
            (1, _) => "yesterday",
            (_, 0) => "thisweek",
            (_, 1) => "lastweek",
            ( < LongAgo, _) => string.Create(CultureInfo.InvariantCulture, $"month{opened.Month}"),
            _ => "longago",
        };
    }

    private static DateTime MondayOf(DateTime day) => day.Date.AddDays(-(((int)day.DayOfWeek + 6) % DaysOfWeek));
}
