namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>How far one map is: what has to be calculated, what runs, who waits.</summary>
internal sealed class MapCalculation
{
    private readonly List<Action> _calculationCompletedCallbacksOfMap = [];
    private CancellationTokenSource? _calculationCtsOfMap;
    private CancellationTokenSource? _pendingCtsOfMap;

    public NavigationGroupType DirtyGroups { get; set; }
    public bool IsCalculating { get; private set; }

    /// <summary>A calculation waits for the running one to stop.</summary>
    public bool IsPending { get; private set; }
    public bool IsPendingCancelled => _pendingCtsOfMap?.IsCancellationRequested ?? true;

    public bool IsDirty(NavigationGroupType groups) => (DirtyGroups & groups) == groups;

    public CancellationToken StartRun()
    {
        IsCalculating = true;
        return (_calculationCtsOfMap = new()).Token;
    }

    public void EndRun() => (IsCalculating, _calculationCtsOfMap) = (false, null);

    public CancellationToken StartWaiting()
    {
        IsPending = true;
        return (_pendingCtsOfMap = new()).Token;
    }

    public void EndWaiting() => IsPending = false;

    public void StopRun()
    {
        _calculationCtsOfMap?.Cancel();
        _calculationCtsOfMap = null;
    }

    public void StopPending()
    {
        _pendingCtsOfMap?.Cancel();
        _pendingCtsOfMap = null;
    }

    public void CallWhenDone(Action callback) => _calculationCompletedCallbacksOfMap.Add(callback);
    public void ForgetCallbacks() => _calculationCompletedCallbacksOfMap.Clear();

    /// <summary>In the order in which they came. Who asks anew meanwhile is answered by what is known now.</summary>
    public void InvokeCalculationCallbacks()
    {
        var waiting = _calculationCompletedCallbacksOfMap.ToArray();
        _calculationCompletedCallbacksOfMap.Clear();
        foreach (var callback in waiting) callback();
    }
}
