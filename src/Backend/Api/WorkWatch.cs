namespace BrindleCove.Backend.Api;

/// <summary>Knows how long the request takes that is answered just now, or the housekeeping. All others wait for it.</summary>
internal sealed class WorkWatch(TimeProvider clock)
{
    private static readonly TimeSpan Longest = TimeSpan.FromSeconds(10);

    private const long Idle = -1;

    private long _started = Idle;

    /// <summary>Nobody has been answered for so long that games had better go on alone. May be asked on any thread.</summary>
    public bool IsStuck => Volatile.Read(ref _started) is var started and not Idle && clock.GetElapsedTime(started) > Longest;

    public void Begin() => Volatile.Write(ref _started, clock.GetTimestamp());
    public void End() => Volatile.Write(ref _started, Idle);
}
