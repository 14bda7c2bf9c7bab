namespace BrindleCove.MergeGame.Library;

public static class TimeExtensions
{
    /// <summary>Since the beginning of 1970 in UTC.</summary>
    public static TimeSpan ToEpochTime(this DateTime time) => time.ToUniversalTime() - DateTime.UnixEpoch;

    /// <summary>As whole seconds.</summary>
    public static long ToEpochSeconds(this DateTime time) => (long)time.ToEpochTime().TotalSeconds;
}
