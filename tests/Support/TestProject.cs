using BrindleCove.Support.Headless;

namespace BrindleCove.Support;

/// <summary>A running engine with a project context of the services that a test wants, and nothing else.</summary>
public sealed class TestProject : IDisposable
{
    private const string SceneName = "Test";

    private TestProject(Action<Container> install, HeadlessOptions? options, Action<SceneBuilder>? scene)
    {
        Game = TestLoop.Start(options, () =>
        {
            Contexts.DefineProject(builder => install(builder.Container));
            Scenes.Define(SceneName, builder =>
            {
                builder.Container.BindSelf<TestProject>().AsInstance(this);
                scene?.Invoke(builder);
            });
            Scenes.Load(SceneName);
        });
        Game.RunUntil(() => Scenes.IsLoaded(SceneName));
    }

    public TestLoop Game { get; }
    public SignalBus Signals => Get<SignalBus>();

    public static TestProject Start(Action<Container>? install = null, HeadlessOptions? options = null,
        Action<SceneBuilder>? scene = null) =>
        new(install ?? (_ => { }), options, scene);

    public T Get<T>() => Contexts.Project.Resolve<T>();

    public void Dispose() => Game.Dispose();
}
