using System.Collections.Concurrent;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Wiring;

/// <summary>Makes the services of a context and fills the fields of whatever lives in it.</summary>
public sealed class Container
{
    /// <summary>A class and its interfaces.</summary>
    private static readonly ConcurrentDictionary<Type, Type[]> Everything = new();

    private readonly BindingTable _table = new();
    private readonly ServiceMaker _maker;
    private readonly List<object> _queued = [];

    /// <summary>
    /// What everybody gets who asks for the contract: most fields of a game are filled with the same few hundred services.
    /// </summary>
    private readonly Dictionary<Type, object> _common = [];
    private readonly ServiceLife _life;

    internal Container(GameLoop loop, Scene scene)
    {
        (Loop, Scene) = (loop, scene);
        _maker = new(this);
        _life = new(_maker.Made);
        Signals = new(loop.Get<ContextSystem>().Signals);
        BindSelf<Container>().AsInstance(this);
        BindSelf<SignalBus>().AsInstance(Signals);
    }

    internal GameLoop Loop { get; }
    internal SignalBus Signals { get; }
    internal Scene Scene { get; }

    /// <summary>Asked for what this one doesn't know. The project's has none.</summary>
    internal Container? Parent { get; private set; }

    /// <summary>From the end of the installers until the context is disposed.</summary>
    internal bool IsOpen { get; private set; }

    public Binding Bind<T>() => Bind(typeof(T));
    public Binding BindSelf<T>() => Bind(typeof(T));
    public Binding BindSelfAndInterfaces<T>() => Bind(Everything.GetOrAdd(typeof(T), static type => [type, .. type.GetInterfaces()]));

    /// <summary>For a variant: it answers for the contract, whatever is bound to that later in this container.</summary>
    public Binding BindInstead<TContract, T>() where T : TContract
    {
        _common.Clear();
        return _table.AddInstead(typeof(TContract), typeof(T));
    }

    /// <summary>The first contract is also the class that is made, unless <see cref="Binding.To{T}"/> names another.</summary>
    public Binding Bind(params Type[] contracts)
    {
        _common.Clear();
        return _table.Add(contracts);
    }

    /// <summary>Only for signals that somebody has to hear.</summary>
    public Container DeclareSignal<T>(NoSubscriber mode)
    {
        Signals.Declare<T>(mode);
        return this;
    }

    public T Resolve<T>(object? id = null) => (T)Resolve(typeof(T), id);
    public object Resolve(Type contract, object? id = null) => Find(new(contract, id, null))
        ?? throw new InvalidOperationException($"No {contract.Name}{(id == null ? "" : $" with the id \"{id}\"")} is bound");

    /// <summary>Null, or the default of a value, if nothing is bound.</summary>
    public T? TryResolve<T>(object? id = null) => Find(new(typeof(T), id, null, IsOptional: true)) is T found ? found : default;

    /// <summary>A new object, with its fields filled. The arguments are matched by type.</summary>
    public T New<T>(params object[] arguments) => (T)New(typeof(T), arguments);

    public object New(Type type, params object[] arguments)
    {
        CheckOpen();
        return _maker.MakeNow(type, arguments);
    }

    public void Inject(object target) => Inject(target, ExtraArguments.None);

    /// <summary>For objects that outlive the context: filled when it starts.</summary>
    public void QueueForInjection(object target) => _queued.Add(target);

    internal void Inject(object target, ExtraArguments arguments)
    {
        CheckOpen();
        if (target is Component component) component.Services = this;
        InjectionPlan.Of(target.GetType()).Fill(target, this, arguments);
    }

    /// <summary>Null if nothing fits here or above. A list is empty then, and null only if it is optional.</summary>
    internal object? Find(Request request) => Find(request, CollectionShape.Of(request.Contract));

    /// <param name="request">What is wanted.</param>
    /// <param name="list">How a list of it is made; none, if the contract is no list.</param>
    internal object? Find(Request request, CollectionShape? list)
    {
        CheckOpen();
        if (request.Id == null && _common.TryGetValue(request.Contract, out var known)) return known;
        var isForAll = true;
        for (var container = this; container != null; container = container.Parent)
        {
            if (container._table.Find(request) is not { } binding)
            {
                isForAll &= !container._table.Knows(request.Contract); // or somebody is given another one here
                continue;
            }

            var found = container._maker.Get(binding);
            if (isForAll && binding.IsForAll && binding.Made != null && container._table.IsOnly(binding, request.Contract))
                _common[request.Contract] = found;
            return found;
        }

        if (list == null) return null;
        var all = FindAll(request with { Contract = list.Element });
        return all.Count == 0 && request.IsOptional ? null : list.Make(all);
    }

    /// <summary>
    /// Makes the services, fills everybody's fields, and only then lets the services and the objects of the scene begin.
    /// </summary>
    internal void Start(Birth objects)
    {
        var contexts = Loop.Get<ContextSystem>();
        Parent = contexts.Join(this);
        Scene.Container = this;

        IsOpen = true;
        var services = Loop.World.BeginBirth();
        _maker.MakeAtStart(_table.All);
        _maker.FillMade();
        objects.InjectEach(contexts);
        foreach (var target in _queued) Guard.Run(() => Inject(target), $"filling {target.GetType().Name}");
        _maker.EndStart();
        Loop.World.CloseBirth(services);

        services.InjectEach(contexts);
        services.Create();
        objects.Create();
        _life.Initialize();
        services.Enable();
        objects.Enable();
        Loop.World.Recycle(services);
    }

    internal void Tick() => _life.Tick();

    internal void End()
    {
        if (!IsOpen) return;
        Signals.Deafen();
        _life.Dispose();
        Signals.End();
        IsOpen = false;
        Loop.Get<ContextSystem>().Leave(this);
    }

    /// <summary>Whatever is bound to the contract, the parent's first.</summary>
    private List<object> FindAll(Request request)
    {
        var all = Parent?.FindAll(request) ?? [];
        if (_table.FindAll(request) is { } bindings) all.AddRange(bindings.ConvertAll(_maker.Get));
        return all;
    }

    private void CheckOpen()
    {
        if (!IsOpen)
            throw new InvalidOperationException($"The context of \"{Scene.Name}\" can't give anything before it starts or after its end");
    }
}
