namespace BrindleCove.Engine.Objects;

/// <summary>Listeners that can be replaced as a whole, also by one of them: that counts from the next call.</summary>
public sealed class CallList
{
    private Action? _listeners;

    public void Add(Action listener) => _listeners += listener;
    public void Remove(Action listener) => _listeners -= listener;
    public void RemoveAll() => _listeners = null;

    /// <summary>Nobody else is told from now on.</summary>
    public void Replace(Action listener) => _listeners = listener;
    public void Invoke() => _listeners?.Invoke();
}

/// <summary>Listeners that are told a value.</summary>
public sealed class CallList<T>
{
    private Action<T>? _listeners;

    public void Add(Action<T> listener) => _listeners += listener;
    public void Invoke(T value) => _listeners?.Invoke(value);
}
