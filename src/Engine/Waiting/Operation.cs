namespace BrindleCove.Engine.Waiting;

/// <summary>Work that takes some frames.</summary>
public class Operation : Wait
{
    public bool IsDone { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public virtual float Progress { get; protected internal set; }

    /// <summary>Once. Who subscribes after the end is called at once.</summary>
    public event Action Completed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    protected internal void Complete() => throw new NotImplementedException();
    protected internal override bool IsOver(in WaitStart start) => IsDone;
}
