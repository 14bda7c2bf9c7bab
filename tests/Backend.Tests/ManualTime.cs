using System.Globalization;

namespace BrindleCove.Backend.Tests;

/// <summary>Time that only the test moves.</summary>
internal sealed class ManualTime : TimeProvider
{
    // No clock that is right says less than the first day of the calendar
    private DateTimeOffset _now = DateTimeOffset.FromUnixTimeSeconds(1_709_676_800);

    /// <summary>Neighbours sleep by it.</summary>
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    /// <summary>Told whenever somebody asks.</summary>
    public Action? Read { get; set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow()
    {
        Read?.Invoke();
        return _now;
    }

    public override long GetTimestamp() => _now.Ticks;

    public static ManualTime At(long time)
    {
        var clock = new ManualTime();
        clock.MoveTo(time);
        return clock;
    }

    /// <summary>As the names of files hold it, whatever calendar people have here.</summary>
    public string Day(int daysAgo = 0) => _now.AddDays(-daysAgo).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public void MoveTo(long time) => _now = DateTimeOffset.FromUnixTimeSeconds(time);

    public void Advance(long seconds) => _now = _now.AddSeconds(seconds);
}
