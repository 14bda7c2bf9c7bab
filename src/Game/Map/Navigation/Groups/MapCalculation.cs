namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>How far one map is: what has to be calculated, what runs, who waits.</summary>
internal sealed class MapCalculation
{
    private readonly List<Action> _waiting = [];
    private CancellationTokenSource? _running;
    private CancellationTokenSource? _pending;

    public NavigationGroupType DirtyGroups { get; set; }
    public bool IsCalculating { get; private set; }

    /// <summary>A calculation waits for the running one to stop.</summary>
    public bool IsPending { get; private set; }
    public bool IsPendingCancelled => _pending?.IsCancellationRequested ?? true;

    public bool IsDirty(NavigationGroupType groups) => (DirtyGroups & groups) == groups;

    public CancellationToken StartRun()
    {
        IsCalculating = true;
        return (_running = new()).Token;
    }

    public void EndRun() => (IsCalculating, _running) = (false, null);

    public CancellationToken StartWaiting()
    {
        IsPending = true;
        return (_pending = new()).Token;
    }

    public void EndWaiting() => IsPending = false;

    public void StopRun()
    {
        _running?.Cancel();
        _running = null;
    }

    public void StopPending()
    {
        _pending?.Cancel();
        _pending = null;
    }

    public void CallWhenDone(Action callback) => _waiting.Add(callback);
    public void ForgetCallbacks() => _waiting.Clear();

    /// <summary>In the order in which they came. Who asks anew meanwhile is answered by what is known now.</summary>
    public void TellWaiting()
    {
        var waiting = _waiting.ToArray();
        _waiting.Clear();
        foreach (var callback in waiting) callback();
    }
}
