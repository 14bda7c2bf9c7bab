using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Wiring;

/// <summary>What happens if a signal is fired and nobody listens.</summary>
public enum NoSubscriber
{
    Accept,
    Warn,
    Throw,
}

/// <summary>Makes the services of a context and fills the fields of whatever lives in it.</summary>
public sealed class Container
{
    internal Container() { }

    public Binding Bind<T>() => throw new NotImplementedException();
    public Binding BindSelf<T>() => throw new NotImplementedException();
    public Binding BindSelfAndInterfaces<T>() => throw new NotImplementedException();
    public Binding Bind(params Type[] contracts) => throw new NotImplementedException();
    public Container DeclareSignal<T>(NoSubscriber mode = NoSubscriber.Accept) => throw new NotImplementedException();

    public T Resolve<T>(object? id = null) => throw new NotImplementedException();
    public T? TryResolve<T>(object? id = null) => throw new NotImplementedException();

    /// <summary>A new object, with its fields filled. The arguments are matched by type.</summary>
    public T New<T>(params object[] arguments) => throw new NotImplementedException();
    public object New(Type type, params object[] arguments) => throw new NotImplementedException();

    public void Inject(object target) => throw new NotImplementedException();
    public void InjectTree(SceneObject root) => throw new NotImplementedException();

    /// <summary>For objects that outlive the context: filled when it starts.</summary>
    public void QueueForInjection(object target) => throw new NotImplementedException();
}
