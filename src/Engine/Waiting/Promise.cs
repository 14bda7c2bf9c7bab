namespace BrindleCove.Engine.Waiting;

/// <summary>Something that will have happened. Its handlers run inside <see cref="Resolve"/>.</summary>
public class Promise : Wait
{
    private List<Action>? _next;

    /// <summary>A promise already kept.</summary>
    public static Promise Done { get; } = new() { IsPending = false };

    public bool IsPending { get; private set; } = true;

    internal override bool IsSettled => !IsPending;

    /// <summary>A second call does nothing.</summary>
    public void Resolve()
    {
        if (!IsPending) return;
        IsPending = false;
        var next = _next;
        _next = null;
        for (var i = 0; i < next?.Count; i++) next[i]();
    }

    /// <summary>Runs inside <see cref="Resolve"/>, or at once if that has happened. Gives this promise back.</summary>
    public Promise Then(Action next)
    {
        if (IsPending) (_next ??= []).Add(next);
        else next();
        return this;
    }
}

/// <summary>A promise of a value.</summary>
public sealed class Promise<T> : Promise
{
    private T? _value;

    public T Value => IsPending ? throw new InvalidOperationException("The promise is still open") : _value!;

    public void Resolve(T value)
    {
        if (!IsPending) return;
        _value = value;
        Resolve();
    }

    public Promise<T> Then(Action<T> next)
    {
        Then(() => next(_value!));
        return this;
    }
}
