using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Wiring;

/// <summary>
/// Makes the services of one container. Fields are filled after the object is known under its contracts, while the
/// context starts even after all objects are; so services may need each other.
/// </summary>
internal sealed class ServiceMaker(Container container)
{
    private readonly List<Service> _made = [];
    private readonly List<Binding> _underWay = [];
    private readonly Queue<(object Target, ExtraArguments Arguments)> _unfilled = [];
    private SceneObject? _root;
    private bool _isStarting = true;

    public Container Container => container;

    /// <summary>In the order in which they were made.</summary>
    public IReadOnlyList<Service> Made => _made;

    /// <summary>The top object of the context. What the container makes stands below it.</summary>
    public Transform ContextRoot => (_root ??= MakeRoot()).Transform;

    private World World => container.Loop.World;

    public void MakeAtStart(IReadOnlyList<Binding> bindings)
    {
        foreach (var binding in bindings.Where(binding => binding.IsMadeAtStart).OrderByDescending(binding => binding.IsEager))
            MakeSafely(binding);
    }

    /// <summary>Fills what was made at the start and whatever that needs in turn.</summary>
    public void FillMade()
    {
        Action<(object Target, ExtraArguments Arguments)> fill = next => container.Inject(next.Target, next.Arguments);
        while (_unfilled.TryDequeue(out var next)) Guard.Run(next, fill, static next => $"filling {next.Target.GetType().Name}");
    }

    public void EndStart()
    {
        FillMade();
        _isStarting = false;
    }

    public object Get(Binding binding) => binding.Made ?? Make(binding, isTracked: binding.IsSingle);

    /// <summary>For a source: constructed, its fields still empty.</summary>
    public object MakeObject(Type type, ExtraArguments arguments)
    {
        var made = InjectionPlan.Of(type).Construct(container, arguments);
        _unfilled.Enqueue((made, arguments));
        return made;
    }

    /// <inheritdoc cref="MakeObject"/>
    public Component MakeComponent(Type type, ExtraArguments arguments)
    {
        var made = new SceneObject(type.Name, ContextRoot).Add(type);
        _unfilled.Enqueue((made, arguments));
        return made;
    }

    /// <summary>Without a binding, for whoever asks. Its fields are filled on return.</summary>
    public object MakeNow(Type type, object[] arguments) => World.Bear(() =>
    {
        var extra = new ExtraArguments(arguments);
        var made = type.IsAssignableTo(typeof(Component))
            ? new SceneObject(type.Name, ContextRoot).Add(type)
            : InjectionPlan.Of(type).Construct(container, extra);
        container.Inject(made, extra);
        return made;
    });

    private void MakeSafely(Binding binding)
    {
        if (binding.Made == null)
            Guard.Run(binding, binding => Make(binding, isTracked: true), static binding => $"making {binding.Type.Name}");
    }

    private object Make(Binding binding, bool isTracked) => World.Bear(() =>
    {
        var made = Construct(binding);
        if (binding.IsSingle) binding.Made = made;
        if (isTracked && binding.Source.Makes) _made.Add(new(made, binding));

        // What a constructor asked for is filled together with the object it is for.
        while (!_isStarting && _underWay.Count == 0 && _unfilled.TryDequeue(out var next)) container.Inject(next.Target, next.Arguments);
        return made;
    });

    private object Construct(Binding binding)
    {
        if (_underWay.Contains(binding))
        {
            var ring = _underWay.SkipWhile(other => other != binding).Append(binding);
            throw new InvalidOperationException(
                $"Constructors that need each other: {string.Join(" > ", ring.Select(other => other.Type.Name))}");
        }

        _underWay.Add(binding);
        try
        {
            return binding.Source.Give(binding, this);
        }
        finally
        {
            _underWay.Remove(binding);
        }
    }

    private SceneObject MakeRoot()
    {
        var root = new SceneObject(container.Parent == null ? "ProjectContext" : "SceneContext");
        root.MoveTo(container.Scene);
        return root;
    }
}

/// <summary>Something a container made, and the row that asked for it.</summary>
internal readonly record struct Service(object Instance, Binding Binding);
