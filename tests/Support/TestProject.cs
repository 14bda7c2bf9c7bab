/*
 * Starts a test loop whose project context holds what the install callback binds, then loads one
 * scene and keeps the loop running until that scene is there. Start is the way in, as the
 * constructor is private. Get and Signals resolve from the static Contexts.Project, not from this
 * object, and Dispose ends the loop.
 */
using BrindleCove.Framework.Core.Behaviours;
using BrindleCove.Framework.Ui.Sounds;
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
            // Project and scene have to be defined before Scenes.Load asks for the scene by its
            // name.
            Contexts.DefineProject(builder => install(builder.Container));
            Scenes.Define(SceneName, builder =>
            {
                // The object hands itself out while its constructor still runs, so Game may not be
                // set yet.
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

    /// <summary>What buttons need: they ask these how to sound.</summary>
    public static void InstallButtons(Container services)
    {
        services.Bind<IUnifiedBehaviourExecutor>().To<UnifiedBehaviourExecutor>().AsComponent().Single().Eager();
        services.Bind<IBehaviourModelGenerator>().To<SoundBehaviourModelGenerator>().AsComponent().Single().Eager();
        services.Bind<IUnifiedBehaviourModelGenerator>().To<UnifiedBehaviourModelGenerator>().AsComponent().Single().Eager();
    }

    public T Get<T>() => Contexts.Project.Resolve<T>();

    public void Dispose() => Game.Dispose();
}
