using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

/// <summary>Knows all components that want to hear of a step, and calls them in the order in which they were made.</summary>
internal sealed class World : EngineSystem
{
    private readonly CallbackList _updates = new();
    private readonly CallbackList _lateUpdates = new();
    private readonly CallbackList _appListeners = new();
    private readonly List<Component> _newcomers = [];
    private readonly Stack<Birth> _idleBirths = [];
    private readonly Stack<List<Component>> _idleLists = [];

    public override IReadOnlyList<FrameStep> Steps =>
        [FrameStep.Start, FrameStep.Update, FrameStep.StartNewcomers, FrameStep.LateUpdate, FrameStep.Destroy, FrameStep.DestroyLeftovers];

    public Graveyard Graveyard { get; private set; } = null!; // set in OnCreate

    /// <summary>The tree that is being built. Its components get their callbacks once it stands.</summary>
    public Birth? OpenBirth { get; private set; }

    /// <summary>The game has ended: whatever is made now never lives.</summary>
    public bool IsClosed { get; set; }

    public override void OnCreate() => Graveyard = new(Loop.Clocks);

    public override void Run(FrameStep step)
    {
        switch (step)
        {
            case FrameStep.Start:
            case FrameStep.StartNewcomers:
                StartNewcomers();
                break;
            case FrameStep.Update:
                _updates.Call(static component => component.TellUpdate());
                break;
            case FrameStep.LateUpdate:
                _lateUpdates.Call(static component => component.TellLateUpdate());
                StartNewcomers(); // nothing is drawn before it has started
                break;
            default:
                Graveyard.Empty();
                break;
        }
    }

    public void Register(Component component, ComponentKind kind)
    {
        if (kind.Updates) _updates.Add(component);
        if (kind.LateUpdates) _lateUpdates.Add(component);
        if (kind.HearsOfApp) _appListeners.Add(component);
    }

    public void Forget(ComponentKind kind)
    {
        if (kind.Updates) _updates.NoteDeath();
        if (kind.LateUpdates) _lateUpdates.NoteDeath();
        if (kind.HearsOfApp) _appListeners.NoteDeath();
    }

    /// <summary>A copy, since a listener may make or end others.</summary>
    public List<Component> AppListeners() => _appListeners.Living();

    public void AddNewcomer(Component component) => _newcomers.Add(component);

    /// <summary>From here to <see cref="CloseBirth"/> new components only stand in line.</summary>
    public Birth BeginBirth()
    {
        var birth = _idleBirths.TryPop(out var idle) ? idle : new Birth();
        birth.Outer = OpenBirth;
        OpenBirth = birth;
        return birth;
    }

    /// <summary>The tree stands; its callbacks are up to the caller, who gives the list back afterwards.</summary>
    public void CloseBirth(Birth birth)
    {
        if (OpenBirth != birth) throw new InvalidOperationException("Trees of objects must be finished from the inside out");
        OpenBirth = birth.Outer;
        birth.Outer = null;
    }

    public void Recycle(Birth birth)
    {
        birth.Components.Clear();
        _idleBirths.Push(birth);
    }

    /// <summary>Injects, creates and enables what was built since <see cref="BeginBirth"/>. An outer tree does it for its parts.</summary>
    public void FinishBirth(Birth birth)
    {
        CloseBirth(birth);
        if (OpenBirth != null) OpenBirth.Components.AddRange(birth.Components);
        else birth.Live(Loop.Get<ContextSystem>());
        Recycle(birth);
    }

    /// <summary>Calls the function as one birth. If it fails, what it made stays without life.</summary>
    public T Bear<T>(Func<T> build)
    {
        var birth = BeginBirth();
        T made;
        try
        {
            made = build();
        }
        catch
        {
            CloseBirth(birth);
            Recycle(birth);
            throw;
        }

        FinishBirth(birth);
        return made;
    }

    public List<Component> BorrowList() => _idleLists.TryPop(out var idle) ? idle : [];

    public void ReturnList(List<Component> list)
    {
        list.Clear();
        _idleLists.Push(list);
    }

    private void StartNewcomers()
    {
        for (var i = 0; i < _newcomers.Count; i++) _newcomers[i].TellStart();
        _newcomers.Clear();
    }
}
