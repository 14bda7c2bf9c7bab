using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Framework.Ui;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start.MainScene;
using BrindleCove.Game.Start.Preloading;

namespace BrindleCove.Game.Start;

/// <summary>Where the game begins: what it consists of, and its first scene.</summary>
public static class GameStart
{
    /// <param name="backend">Asked when the services are made, since the backend starts while the window opens.</param>
    /// <param name="parts">Of what the game consists.</param>
    public static void Begin(Func<WispConfig> backend, GameParts parts)
    {
        RegisterTemplates(parts);
        Contexts.DefineProject(builder => Installer.Install(builder.Container, new ProjectInstaller(backend(), parts)));
        Scenes.Define(SceneNames.Welcome, BuildWelcome);
        Scenes.Define(SceneNames.Preloader, PreloaderScene.Build);
        Scenes.Define(SceneNames.GameContext, _ => { });
        Scenes.Define(SceneNames.Main, b => MainSceneObjects.Build(b, parts));
        Scenes.Define(SceneNames.Quit, _ => { });
        Scenes.Load(SceneNames.Welcome);
    }

    // The breadcrumbs come early: what happens before them can't be found after a crash.
    private static void BuildWelcome(SceneBuilder b)
    {
        MonoEventSignaller.EnsureInstance(); // on return it sets the server's clock right, before anybody looks at their timers
        b.New<StabilityService>(nameof(StabilityService)).Object.Add<StabilityInfoUpdater>();
        b.New<WelcomeSceneLoader>(nameof(WelcomeSceneLoader));
    }

    // Once for each process: they outlive a restart.
    private static void RegisterTemplates(GameParts parts)
    {
        UiTemplates.Register();
        MapLayers.Define();
        foreach (var feature in parts.Installers<FeatureInstaller>()) feature.RegisterTemplates();
    }
}
