namespace BrindleCove.Backend.Storage;

/// <summary>
/// How much of what has expired is swept out at a time. Nobody reads it, so there is no hurry: by a clock that is a year ahead everything
/// has. When it is right again, all is there but what would have expired in the next days.
/// </summary>
internal sealed class SweepLimit(Database database, TimeProvider clock)
{
    private const string SweptUntil = "letters_swept"; // once these alone

    /// <summary>What has expired by then may go: each time at most a day later than the last.</summary>
    public long Next()
    {
        var now = clock.Seconds();
        var last = database.ReadNumber(SweptUntil) ?? database.Value<long?>($"SELECT min(expires) FROM messages") ?? now;
        var until = Math.Min(now, last + LiveCalendar.Day);
        database.Write(SweptUntil, until);
        return until;
    }
}
