namespace BrindleCove.Engine.Wiring;

/// <summary>
/// Tells whoever listens. Handlers run inside <see cref="Fire{T}(T)"/>, in the order of subscription, by exact class.
/// An error in one doesn't keep the others from running; the first is thrown to the caller afterwards. Each context has
/// a bus of its own over one common table: all hear all, and what was subscribed here ends with the context, before its
/// services are disposed. Components that may go earlier use <see cref="Objects.Component.Listen{T}(Action{T})"/>.
/// </summary>
public sealed class SignalBus
{
    private readonly SignalTable _table;
    private bool _hasEnded;

    internal SignalBus(SignalTable table) => _table = table;

    public void Fire<T>(T signal) where T : notnull
    {
        if (!_hasEnded) _table.Of(signal.GetType()).Fire(signal);
    }

    public void Fire<T>() where T : new() => Fire((object)new T()!);

    /// <summary>Somebody listens to it now.</summary>
    public bool IsHeard<T>() => _table.Of(typeof(T)).IsHeard;

    public void Subscribe<T>(Action<T> handler) => Hear(handler);
    public void Subscribe<T>(Action handler) => Hear<T>(handler);

    /// <summary>Only for who wants to hear no more before its context ends. Silent if there was no subscription.</summary>
    public void Unsubscribe<T>(Action<T> handler) => _table.Of(typeof(T)).Remove(handler);
    public void Unsubscribe<T>(Action handler) => _table.Of(typeof(T)).Remove(handler);
    public void TryUnsubscribe<T>(Action<T> handler) => Unsubscribe(handler);
    public void TryUnsubscribe<T>(Action handler) => Unsubscribe<T>(handler);

    internal Subscription Hear<T>(Action<T> handler) => Subscribe(typeof(T), handler, signal => handler((T)signal));
    internal Subscription Hear<T>(Action handler) => Subscribe(typeof(T), handler, _ => handler());

    internal void Declare<T>(NoSubscriber mode) => _table.Of(typeof(T)).Declare(mode);

    /// <summary>Whoever subscribed here hears no more; the services that are still to be disposed may tell others.</summary>
    internal void Deafen() => _table.RemoveAll(this);

    internal void End()
    {
        _hasEnded = true;
        Deafen();
    }

    private Subscription Subscribe(Type signal, Delegate handler, Action<object> call)
    {
        var subscription = new Subscription(_table.Of(signal), this, handler, call);
        if (!_hasEnded) subscription.Begin();
        return subscription;
    }
}
