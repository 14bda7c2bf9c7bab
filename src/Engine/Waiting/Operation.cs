namespace BrindleCove.Engine.Waiting;

/// <summary>Work that takes some frames.</summary>
public class Operation : Wait
{
    private Action? _completed;

    public bool IsDone { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; protected internal set; }

    /// <summary>Once. Who subscribes after the end is called at once.</summary>
    public event Action Completed
    {
        add
        {
            if (IsDone) value();
            else _completed += value;
        }
        remove => _completed -= value;
    }

    internal override bool IsSettled => IsDone;

    /// <summary>A second call does nothing.</summary>
    protected internal void Complete()
    {
        if (IsDone) return;
        IsDone = true;
        Progress = 1;
        var completed = _completed;
        _completed = null;
        completed?.Invoke();
    }
}
