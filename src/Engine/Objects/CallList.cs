namespace BrindleCove.Engine.Objects;

/// <summary>Listeners that can be replaced as a whole, also by one of them: that counts from the next call.</summary>
public sealed class CallList
{
    public void Add(Action listener) => throw new NotImplementedException();
    public void Remove(Action listener) => throw new NotImplementedException();
    public void RemoveAll() => throw new NotImplementedException();
    public void Invoke() => throw new NotImplementedException();
}

/// <inheritdoc cref="CallList"/>
public sealed class CallList<T>
{
    public void Add(Action<T> listener) => throw new NotImplementedException();
    public void Remove(Action<T> listener) => throw new NotImplementedException();
    public void RemoveAll() => throw new NotImplementedException();
    public void Invoke(T value) => throw new NotImplementedException();
}
