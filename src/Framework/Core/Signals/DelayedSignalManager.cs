using System.Collections;

namespace BrindleCove.Framework.Core.Signals;

/// <summary>
/// Lets views that are costly to rebuild hear of a burst once. Features bind their delayed signals as
/// <see cref="IDelayedSignal"/>.
/// </summary>
public sealed class DelayedSignalManager : Manager
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly List<IDelayedSignal> _delayedSignals = [];

    private readonly HashSet<IDelayedSignal> _pendingReleases = [];
    private readonly List<Action> _late = [];
    private IDelayedSignal? _told;

    /// <summary>
    /// Takes the signal in. The first one starts the time, later ones don't prolong it. What a listener causes comes with the next burst.
    /// </summary>
    public void SetDelayedSignal<TSignal>(DelayedSignalBase<TSignal> delayed, TSignal signal, float delaySeconds)
    {
        if (_told == delayed)
        {
            _late.Add(() => SetDelayedSignal(delayed, signal, delaySeconds));
            return;
        }

        delayed.SetOrAdd(signal);
        if (_pendingReleases.Add(delayed)) StartRoutine(WaitAndFire(delayed, delaySeconds));
    }

    protected override IEnumerator InitializeManager()
    {
        foreach (var delayed in _delayedSignals) delayed.Listen(_signalBus, this);
        SetManagerReady();
        yield break;
    }

    private IEnumerator WaitAndFire(IDelayedSignal delayed, float delaySeconds)
    {
        yield return Wait.Seconds(delaySeconds);
        _pendingReleases.Remove(delayed);
        _told = delayed;
        try
        {
            delayed.Fire(_signalBus);
        }
        finally
        {
            _told = null;
            var late = _late.ToList();
            _late.Clear();
            late.ForEach(take => take());
        }
    }
}
