using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Wiring;

/// <summary>The running contexts, and their end.</summary>
internal sealed class ContextSystem : EngineSystem
{
    private readonly List<Container> _contexts = []; // the project's first
    private Action<SceneBuilder>? _project;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Update];

    /// <summary>Services go before components.</summary>
    public override int Order => -100;

    /// <summary>One for all contexts.</summary>
    public SignalTable Signals { get; private set; } = new();

    public Container? Project => _contexts.Count > 0 && _contexts[0].Parent == null ? _contexts[0] : null;

    public void DefineProject(Action<SceneBuilder> build) => _project = build;

    public override void Run(FrameStep step)
    {
        for (var i = 0; i < _contexts.Count; i++) _contexts[i].Tick();
    }

    /// <summary>Gives the parent of a context that is about to start. The first scene's brings the project's to life.</summary>
    public Container? Join(Container context)
    {
        var isProject = context.Scene == Loop.Get<SceneSystem>().Lasting;
        if (!isProject && Project == null) StartProject();
        var parent = isProject ? null : Project;
        _contexts.Add(context);
        return parent;
    }

    public void Leave(Container context) => _contexts.Remove(context);

    /// <summary>Fills the fields of a component that nobody has filled yet.</summary>
    public void InjectNew(Component component)
    {
        if (component.Services != null || component.IsGone) return;
        var plan = component.Plan;
        if (plan.IsEmpty) return;
        if (For(component.Object.Scene) is { } container) container.Inject(component);
        else if (plan.NeedsServices) throw new InvalidOperationException($"{component} needs services, but no context runs that has any");
    }

    /// <summary>Fills the fields of a tree again if others had filled them.</summary>
    public void Renew(SceneObject top, Container services)
    {
        var components = Loop.World.BorrowList();
        top.GetAll(components, below: true, inactive: true);
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].Services is { } known && known != services) services.Inject(components[i]);
        }

        Loop.World.ReturnList(components);
    }

    /// <summary>The scene's own services, else those of the active scene, else the project's.</summary>
    public Container? For(Scene scene) => Open(scene.Container) ?? Open(Loop.Get<SceneSystem>().Active.Container) ?? Open(Project);

    public void DestroyAll()
    {
        var scenes = Loop.Get<SceneSystem>();
        scenes.RestAll();
        for (var i = _contexts.Count - 1; i >= 0; i--) _contexts[i].End();
        Signals = new();
        scenes.MarkAll();
        Loop.TellRunEnd();
    }

    private static Container? Open(Container? container) => container is { IsOpen: true } ? container : null;

    private void StartProject() => new SceneBuilder(Loop, Loop.Get<SceneSystem>().Lasting).BuildContext(_project ?? (static _ => { }));
}
