namespace BrindleCove.Engine.Wiring;

/// <summary>Where the object of a binding comes from.</summary>
internal interface IServiceSource
{
    /// <summary>It makes new objects, and the container leads the life of a single one. Otherwise it only hands out.</summary>
    bool Makes { get; }

    object Give(Binding binding, ServiceMaker maker);
}

internal sealed class ObjectSource : IServiceSource
{
    public static readonly ObjectSource Instance = new();
    public bool Makes => true;
    public object Give(Binding binding, ServiceMaker maker) => maker.MakeObject(binding.Type, new(binding.ExtraArguments));
}

internal sealed class ComponentSource : IServiceSource
{
    public static readonly ComponentSource Instance = new();
    public bool Makes => true;
    public object Give(Binding binding, ServiceMaker maker) => maker.MakeComponent(binding.Type, new(binding.ExtraArguments));
}

internal sealed class InstanceSource(object value) : IServiceSource
{
    public bool Makes => false;
    public object Give(Binding binding, ServiceMaker maker) => value;
}

internal sealed class ResolveSource(Type contract) : IServiceSource
{
    public bool Makes => false;
    public object Give(Binding binding, ServiceMaker maker) => maker.Container.Resolve(contract);
}

internal sealed class MethodSource(Func<Container, object> make) : IServiceSource
{
    public bool Makes => true;
    public object Give(Binding binding, ServiceMaker maker) => make(maker.Container);
}
