namespace BrindleCove.Backend.Storage;

/// <summary>
/// The machine's time. While that is surely wrong, as with an empty battery, it goes on from the last time at which a player has saved, as
/// the game itself does: no contest ends or begins by a date that nobody can believe.
/// </summary>
internal sealed class KnownTime(TimeProvider machine, Database database) : TimeProvider
{
    private readonly DateTimeOffset _lastKnown = DateTimeOffset.FromUnixTimeSeconds(
        Math.Max(LiveCalendar.Ours.FirstDay, database.Value<long>($"SELECT coalesce(max(updated), 0) FROM documents")));
    private readonly long _begun = machine.GetTimestamp();

    public override TimeZoneInfo LocalTimeZone => machine.LocalTimeZone;
    public override long TimestampFrequency => machine.TimestampFrequency;

    public override DateTimeOffset GetUtcNow()
    {
        var time = machine.GetUtcNow();
        return time.ToUnixTimeSeconds() >= LiveCalendar.Ours.FirstDay ? time : _lastKnown + machine.GetElapsedTime(_begun);
    }

    public override long GetTimestamp() => machine.GetTimestamp();
}
