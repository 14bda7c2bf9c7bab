namespace BrindleCove.Engine.Waiting;

/// <summary>Something that will have happened. Its handlers run inside <see cref="Resolve"/>.</summary>
public class Promise : Wait
{
    /// <summary>A promise already kept.</summary>
    public static Promise Done => throw new NotImplementedException();

    public bool IsPending => throw new NotImplementedException();

    /// <summary>A second call does nothing.</summary>
    public void Resolve() => throw new NotImplementedException();

    /// <summary>Runs inside <see cref="Resolve"/>, or at once if that has happened. Gives this promise back.</summary>
    public Promise Then(Action next) => throw new NotImplementedException();

    protected internal override bool IsOver(in WaitStart start) => !IsPending;
}

/// <summary>A promise of a value.</summary>
public sealed class Promise<T> : Promise
{
    public T Value => throw new NotImplementedException();
    public void Resolve(T value) => throw new NotImplementedException();
    public Promise<T> Then(Action<T> next) => throw new NotImplementedException();
}
