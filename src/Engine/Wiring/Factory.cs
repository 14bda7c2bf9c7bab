namespace BrindleCove.Engine.Wiring;

/// <summary>Makes a new object at each request. A class of its own for each kind names what it is for.</summary>
public abstract class Factory<TArgument, TResult> : IFactory where TArgument : notnull
{
    private Func<object, object>? _make;

    Func<object, object> IFactory.Make { set => _make = value; }

    public TResult Create(TArgument argument) =>
        (TResult)(_make ?? throw new InvalidOperationException($"{GetType().Name} isn't bound with AsFactory"))(argument);
}

internal interface IFactory
{
    Func<object, object> Make { set; }
}
