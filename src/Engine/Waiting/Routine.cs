namespace BrindleCove.Engine.Waiting;

/// <summary>A running routine. Whoever waits for it ends with it, if it fails or is stopped.</summary>
public sealed class Routine : Wait
{
    internal Routine() { }

    public bool IsRunning => throw new NotImplementedException();
    public Exception? Error => throw new NotImplementedException();

    /// <summary>Called from inside its own step, it runs on to its next wait.</summary>
    public void Stop() => throw new NotImplementedException();

    protected internal override bool IsOver(in WaitStart start) => !IsRunning;
}
