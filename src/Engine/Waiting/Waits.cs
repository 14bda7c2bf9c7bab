namespace BrindleCove.Engine.Waiting;

/// <summary>A wait whose end is known from the start, so that nobody needs to ask it each frame.</summary>
internal abstract class TimedWait(float seconds) : Wait
{
    /// <summary>It counts real seconds, also while the game's time stands.</summary>
    public abstract bool IsReal { get; }

    public double Due(in WaitStart start) => (IsReal ? start.RealNow : start.Now) + seconds;
}

internal sealed class SecondsWait(float seconds) : TimedWait(seconds)
{
    public override bool IsReal => false;
    protected internal override bool IsOver(in WaitStart start) => Time.Now >= Due(start);
}

internal sealed class RealSecondsWait(float seconds) : TimedWait(seconds)
{
    public override bool IsReal => true;
    protected internal override bool IsOver(in WaitStart start) => Time.RealNow >= Due(start);
}

internal sealed class FrameWait(int frames) : Wait
{
    protected internal override bool IsOver(in WaitStart start) => Time.Frame >= start.Frame + frames;
}

internal sealed class FixedStepWait : Wait
{
    private const double StepsPerSecond = 50;

    protected internal override bool IsOver(in WaitStart start) =>
        Math.Floor(Time.Now * StepsPerSecond) > Math.Floor(start.Now * StepsPerSecond);
}

/// <summary>The runner keeps these apart from the others.</summary>
internal sealed class EndOfFrameWait : Wait
{
    protected internal override bool IsOver(in WaitStart start) => Time.Frame > start.Frame;
}

internal sealed class ConditionWait(Func<bool> condition, bool awaited) : Wait
{
    protected internal override bool IsOver(in WaitStart start) => condition() == awaited;
}

internal sealed class AllWait(Wait[] waits) : Wait
{
    private readonly bool[] _over = new bool[waits.Length];

    internal override bool IsBroken => base.IsBroken || Array.Exists(waits, static wait => wait.IsBroken);
    internal override Exception? Failure => base.Failure ?? Array.Find(waits, static wait => wait.Failure != null)?.Failure;

    protected internal override bool IsOver(in WaitStart start)
    {
        var allOver = true;
        for (var i = 0; i < waits.Length; i++)
        {
            _over[i] = _over[i] || waits[i].IsOver(start);
            allOver &= _over[i];
        }

        return allOver || IsBroken;
    }
}
