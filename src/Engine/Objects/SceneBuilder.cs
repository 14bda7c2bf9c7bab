using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

/// <summary>Builds a scene. It has a context of its own if something was bound while it was built.</summary>
public sealed class SceneBuilder : Builder
{
    private readonly GameLoop _loop;
    private Container? _container;

    internal SceneBuilder(GameLoop loop, Scene scene) : base(null) => (_loop, Scene) = (loop, scene);

    public Scene Scene { get; }

    /// <summary>For objects that bind themselves. Nothing can be resolved yet.</summary>
    public Container Container => _container ??= new(_loop, Scene);

    /// <summary>As <see cref="Build"/>, with a context in any case.</summary>
    internal void BuildContext(Action<SceneBuilder> build)
    {
        _ = Container;
        Build(build);
    }

    /// <summary>Builds the objects, then starts the context, if there is one, and the objects.</summary>
    internal void Build(Action<SceneBuilder> build)
    {
        var birth = BuildObjects(build);
        if (_container != null)
        {
            _container.Start(birth);
        }
        else
        {
            birth.InjectEach(_loop.Get<ContextSystem>());
            birth.Create();
            birth.Enable();
        }

        _loop.World.Recycle(birth);
    }

    private Birth BuildObjects(Action<SceneBuilder> build)
    {
        var scenes = _loop.Get<SceneSystem>();
        var (outer, birth) = (scenes.Building, _loop.World.BeginBirth());
        scenes.Building = Scene;
        try
        {
            build(this);
        }
        finally
        {
            scenes.Building = outer;
            _loop.World.CloseBirth(birth);
        }

        return birth;
    }
}
