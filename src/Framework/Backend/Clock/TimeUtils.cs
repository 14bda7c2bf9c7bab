namespace BrindleCove.Framework.Backend.Clock;

/// <summary>Converts between dates and Unix times. All dates are UTC unless a name says otherwise.</summary>
public static class TimeUtils
{
    public static readonly DateTime EpochStart = DateTime.UnixEpoch;

    /// <summary>Unix seconds of the year 3000, for what never ends. Still a date, and far enough from the last one to count on.</summary>
    public const long Never = 32_503_680_000;

    /// <summary>Whole seconds; halves go to the even neighbour.</summary>
    public static long DateTimeToSeconds(DateTime date) => (long)Math.Round((date - EpochStart).TotalSeconds);

    /// <summary>Whole milliseconds; halves go to the even neighbour.</summary>
    public static long DateTimeToMilliseconds(DateTime date) => (long)Math.Round((date - EpochStart).TotalMilliseconds);

    /// <summary>The end of something in a table, where the largest int, a day in 2038, means that it has none.</summary>
    public static long EndOf(long seconds) => seconds == int.MaxValue ? Never : seconds;

    public static DateTime SecondsToDateTime(long seconds) => EpochStart.AddSeconds(seconds);

    public static DateTime MillisecondsToDateTime(long milliseconds) => EpochStart.AddMilliseconds(milliseconds);

    /// <summary>In the time zone of the device.</summary>
    public static DateTime SecondsToLocalDateTime(long seconds) =>
        TimeZoneInfo.ConvertTimeFromUtc(SecondsToDateTime(seconds), GameLoop.Current.Host.Clock.LocalZone);
}
