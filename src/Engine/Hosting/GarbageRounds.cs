namespace BrindleCove.Engine.Hosting;

/// <summary>
/// Collects the garbage between two frames, a little at a time. Left to itself, the collector would come less often, in the
/// middle of a frame, and stay longer.
/// </summary>
internal sealed class GarbageRounds
{
    /// <summary>Bytes that are worth a round.</summary>
    private const int Little = 100_000;

    /// <summary>Bytes that can't wait for a quieter frame.</summary>
    private const int Much = 2_000_000;

    /// <summary>Also what survived one round: whatever lies between young and old costs time in each of them.</summary>
    private const int Young = 1;

    /// <summary>What a frame has built is drawn for the first time in the next one, which costs even more.</summary>
    private const int FramesOfWork = 2;

    private long _allocated;
    private long _afterRound;
    private int _rounds;
    private int _busyFrames;

    public void FollowFrame()
    {
        var before = _allocated;
        _allocated = GC.GetTotalAllocatedBytes();
        if (GC.CollectionCount(0) != _rounds)
        {
            TakeNote();
            return;
        }

        if (_allocated - before >= Little) _busyFrames = FramesOfWork;
        var isBusy = _busyFrames > 0;
        if (isBusy) _busyFrames--;
        var garbage = _allocated - _afterRound;
        if (garbage < Little || (isBusy && garbage < Much)) return;
        Collect();
        TakeNote();
    }

    /// <summary>Never all of it: after that, the first look at each stretch of memory takes milliseconds, in the middle of play.</summary>
    public static void Collect() => GC.Collect(Young, GCCollectionMode.Forced, blocking: true);

    private void TakeNote() => (_afterRound, _rounds) = (_allocated, GC.CollectionCount(0));
}
