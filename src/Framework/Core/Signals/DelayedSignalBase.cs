namespace BrindleCove.Framework.Core.Signals;

/// <summary>
/// Collects a burst of signals and tells it as one, a fixed time after the first. What was collected survives a change
/// of the scene and comes with the next burst.
/// </summary>
public interface IDelayedSignal
{
    /// <summary>Has each signal of its kind brought to the manager.</summary>
    void Listen(SignalBus signalBus, DelayedSignalManager manager);

    /// <summary>Tells what was collected, then forgets it.</summary>
    void Fire(SignalBus signalBus);
}

/// <inheritdoc/>
public abstract class DelayedSignalBase<TSignal> : IDelayedSignal
{
    /// <summary>From the first signal of a burst to the delivery.</summary>
    protected abstract float DelaySeconds { get; }

    public void Listen(SignalBus signalBus, DelayedSignalManager manager) =>
        signalBus.Subscribe<TSignal>(signal => manager.SetDelayedSignal(this, signal, DelaySeconds));

    public abstract void SetOrAdd(TSignal signal);
    public abstract void Fire(SignalBus signalBus);
}
