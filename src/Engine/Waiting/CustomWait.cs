namespace BrindleCove.Engine.Waiting;

/// <summary>A wait with a condition of its own.</summary>
public abstract class CustomWait : Wait
{
    /// <summary>Asked once per frame.</summary>
    public abstract bool keepWaiting { get; }

    protected internal sealed override bool IsOver(in WaitStart start) => !keepWaiting;
}
