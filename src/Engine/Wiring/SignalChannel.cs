using System.Runtime.ExceptionServices;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Wiring;

/// <summary>The subscribers of one class of signals. A change makes a new array, so a firing goes on over the old one.</summary>
internal sealed class SignalChannel(Type signal)
{
    private Subscription[] _subscriptions = [];
    private NoSubscriber? _mode;
    private bool _hasWarned;

    public bool IsHeard => _subscriptions.Length > 0;

    /// <summary>Declared twice counts once.</summary>
    public void Declare(NoSubscriber mode) => _mode ??= mode;

    public void Add(Subscription subscription)
    {
        var listener = subscription.Handler.Target; // tells most apart, and faster than whole handlers
        if (Array.Exists(_subscriptions, known => known.Handler.Target == listener && known.Handler.Equals(subscription.Handler)))
        {
            App.Log(LogKind.Warning,
                $"{subscription.Handler.Method.DeclaringType?.Name}.{subscription.Handler.Method.Name} already listens to {signal.Name}");
            return;
        }

        _subscriptions = [.. _subscriptions, subscription];
    }

    public void Remove(Delegate handler) => RemoveWhere(known => known.Handler.Equals(handler));
    public void Remove(Subscription subscription) => RemoveWhere(known => known == subscription);
    public void RemoveAll(SignalBus bus) => RemoveWhere(known => known.Bus == bus);

    public void Fire(object fired)
    {
        var subscriptions = _subscriptions;
        if (subscriptions.Length == 0) MissSubscribers();

        ExceptionDispatchInfo? first = null;
        foreach (var subscription in subscriptions)
        {
            if (subscription.HasEnded) continue;
            try
            {
                subscription.Call(fired);
            }
            catch (Exception error)
            {
                if (first != null) App.Log(error, $"a listener of {signal.Name}");
                else first = ExceptionDispatchInfo.Capture(error);
            }
        }

        first?.Throw();
    }

    private void MissSubscribers()
    {
        if (_mode == NoSubscriber.Throw) throw new InvalidOperationException($"Nobody listens to {signal.Name}");
        if (_mode != NoSubscriber.Warn || _hasWarned) return;
        _hasWarned = true;
        App.Log(LogKind.Warning, $"{signal.Name} was fired, but nobody listens");
    }

    private void RemoveWhere(Predicate<Subscription> isMeant)
    {
        if (!Array.Exists(_subscriptions, isMeant)) return;
        foreach (var subscription in _subscriptions) subscription.HasEnded |= isMeant(subscription);
        _subscriptions = Array.FindAll(_subscriptions, static known => !known.HasEnded);
    }
}

/// <param name="channel">Of the signal that is heard.</param>
/// <param name="bus">Where it was made; it ends with that one.</param>
/// <param name="handler">Object and method tell two subscriptions apart.</param>
/// <param name="call">Calls the handler.</param>
internal sealed class Subscription(SignalChannel channel, SignalBus bus, Delegate handler, Action<object> call)
{
    public SignalBus Bus => bus;
    public Delegate Handler => handler;
    public Action<object> Call => call;

    /// <summary>Also a firing that is under way passes it over.</summary>
    public bool HasEnded { get; set; }

    public void Begin() => channel.Add(this);
    public void End() => channel.Remove(this);
}
