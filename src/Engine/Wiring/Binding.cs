namespace BrindleCove.Engine.Wiring;

/// <summary>
/// One row of an installer: what is found under which contract, how it is made, how long it lives. Unless told
/// otherwise it is one object, made when first asked for; with the context, if it is an <see cref="IInitializable"/>, an
/// <see cref="ITickable"/> or an <see cref="IDisposable"/>.
/// </summary>
public sealed class Binding
{
    private readonly HashSet<Type> _receivers = [];

    internal Binding(Type[] contracts, int index) => (Index, Type) = (index, contracts[0]);

    internal int Index { get; }

    /// <summary>The class that is made.</summary>
    internal Type Type { get; private set; }
    internal IServiceSource Source { get; private set; } = ObjectSource.Instance;
    internal bool IsSingle { get; private set; } = true;
    internal bool IsEager { get => field && !IsReplaced; private set; }

    /// <summary>Somebody was bound in its place before.</summary>
    internal bool IsReplaced { get; init; }
    internal object? Key { get; private set; }
    internal object[] ExtraArguments { get; private set; } = [];
    internal int DisposeGroup { get; private set; }

    /// <summary>The single one, once it is made.</summary>
    internal object? Made { get; set; }

    public Binding To<T>() => To(typeof(T));

    public Binding To(Type type)
    {
        Type = type;
        return this;
    }

    public Binding AsObject() => From(ObjectSource.Instance);

    /// <summary>On a new scene object of its own.</summary>
    public Binding AsComponent() => From(ComponentSource.Instance);

    public Binding AsInstance(object value)
    {
        Type = value.GetType();
        return From(new InstanceSource(value));
    }

    /// <summary>What is bound under another contract.</summary>
    public Binding AsResolve<T>() => From(new ResolveSource(typeof(T))).PerUse();

    /// <summary>Called on each request, unless it is made <see cref="Single"/> afterwards.</summary>
    public Binding AsMethod<T>(Func<Container, T> make) => From(new MethodSource(container => make(container)!)).PerUse();

    public Binding Single()
    {
        IsSingle = true;
        return this;
    }

    public Binding PerUse()
    {
        IsSingle = false;
        return this;
    }

    /// <summary>Made when the context starts, whether or not anybody asks.</summary>
    public Binding Eager()
    {
        IsEager = true;
        return this;
    }

    public Binding Id(object id)
    {
        Key = id;
        return this;
    }

    /// <summary>Only for receivers of this class; several calls name several classes.</summary>
    public Binding OnlyInto<T>()
    {
        _receivers.Add(typeof(T));
        return this;
    }

    /// <summary>Extra values for the constructor or the injected fields, matched by type.</summary>
    public Binding Arguments(params object[] values)
    {
        ExtraArguments = values;
        return this;
    }

    /// <summary>Lower groups are disposed first.</summary>
    public Binding DisposeOrder(int group)
    {
        DisposeGroup = group;
        return this;
    }

    /// <summary>Whoever asks without an id gets it.</summary>
    internal bool IsForAll => Key == null && _receivers.Count == 0;

    internal bool Fits(Request request) => Equals(Key, request.Id) && (_receivers.Count == 0 || IsFor(request.Receiver));

    /// <summary>The context needs it from the start, or it would miss its own beginning, its steps or its end.</summary>
    internal bool IsMadeAtStart => IsEager || (!IsReplaced && IsSingle && Source.Makes && HasLife(Type));

    private bool IsFor(Type? asking) => _receivers.Any(receiver => receiver.IsAssignableFrom(asking));

    private static bool HasLife(Type type) =>
        type.IsAssignableTo(typeof(IInitializable)) || type.IsAssignableTo(typeof(ITickable)) || type.IsAssignableTo(typeof(IDisposable));

    private Binding From(IServiceSource source)
    {
        Source = source;
        return this;
    }
}
