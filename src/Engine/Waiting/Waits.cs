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

/// <summary>The runner keeps these apart from the others.</summary>
internal sealed class EndOfFrameWait : Wait;

internal sealed class ConditionWait(Func<bool> condition, bool awaited) : Wait
{
    protected internal override bool IsOver(in WaitStart start) => condition() == awaited;
}
