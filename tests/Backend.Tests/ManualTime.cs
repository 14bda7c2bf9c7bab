namespace BrindleCove.Backend.Tests;

/// <summary>Time that only the test moves.</summary>
internal sealed class ManualTime : TimeProvider
{
    private DateTimeOffset _now = DateTimeOffset.FromUnixTimeSeconds(1_700_000_000);

    public override DateTimeOffset GetUtcNow() => _now;

    public void MoveTo(long time) => _now = DateTimeOffset.FromUnixTimeSeconds(time);

    public void Advance(long seconds) => _now = _now.AddSeconds(seconds);
}
