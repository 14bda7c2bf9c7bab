namespace BrindleCove.Engine.Wiring;

/// <summary>
/// Tells whoever listens. Handlers run inside <see cref="Fire{T}(T)"/>, in the order of subscription, by exact class.
/// </summary>
public sealed class SignalBus
{
    internal SignalBus() { }

    public void Fire<T>(T signal) => throw new NotImplementedException();
    public void Fire<T>() where T : new() => Fire(new T());

    public void Subscribe<T>(Action<T> handler) => throw new NotImplementedException();
    public void Subscribe<T>(Action handler) => throw new NotImplementedException();

    /// <summary>Silent if there was no subscription.</summary>
    public void Unsubscribe<T>(Action<T> handler) => throw new NotImplementedException();
    public void Unsubscribe<T>(Action handler) => throw new NotImplementedException();
    public void TryUnsubscribe<T>(Action<T> handler) => Unsubscribe(handler);
    public void TryUnsubscribe<T>(Action handler) => Unsubscribe<T>(handler);
}
