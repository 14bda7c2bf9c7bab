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

    /// <summary>Takes the signal in. The first one starts the time, later ones don't prolong it.</summary>
    public void SetDelayedSignal<TSignal>(DelayedSignalBase<TSignal> delayed, TSignal signal, float delaySeconds)
    {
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
        try
        {
            delayed.Fire(_signalBus);
        }
        finally
        {
            _pendingReleases.Remove(delayed);
        }
    }
}
