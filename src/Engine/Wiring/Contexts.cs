using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Wiring;

/// <summary>The containers of the running game: one for the project, one below it for each scene that has services.</summary>
public static class Contexts
{
    private static ContextSystem System => GameLoop.Current.Get<ContextSystem>();

    /// <summary>Runs from the start of the first scene that has a context.</summary>
    public static Container Project => System.Project ?? throw new InvalidOperationException("No scene with a context has started yet");

    /// <summary>How the project's context is built. Its objects are in no scene that could be unloaded.</summary>
    public static void DefineProject(Action<SceneBuilder> build) => System.DefineProject(build);

    /// <summary>The container of a scene, or the project's if the scene has none or isn't loaded.</summary>
    public static Container Of(string sceneName) => GameLoop.Current.Get<SceneSystem>().Find(sceneName)?.Container ?? Project;

    /// <summary>
    /// Ends everything that runs, so that the game can start again in this process: nothing updates any more, the
    /// services are disposed, the objects leave in the destroy step. Load the first scene afterwards.
    /// </summary>
    public static void DestroyAll() => System.DestroyAll();
}
