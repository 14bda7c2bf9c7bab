namespace BrindleCove.Engine.Waiting;

/// <summary>Who waits: a routine, or the rest of an async method.</summary>
internal sealed class Sleeper
{
    public long Order { get; set; }
    public Wait Wait { get; set; } = Wait.NextFrame;
    public WaitStart Start { get; set; }
    public Routine? Routine { get; set; }
    public Action? Continuation { get; set; }

    /// <summary>Nobody needs to be woken: its routine has ended while it waited, or the game starts again.</summary>
    public bool IsIdle => Continuation == null && Routine is not { IsRunning: true };

    public void Clear() => (Routine, Continuation, Wait) = (null, null, Wait.NextFrame);
}
