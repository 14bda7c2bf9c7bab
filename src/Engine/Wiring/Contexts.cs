using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Wiring;

/// <summary>The containers of the running game: one for the project, one below it for each scene that has services.</summary>
public static class Contexts
{
    /// <summary>How the project's context is built; it starts with the first scene that has a context.</summary>
    public static void DefineProject(Action<SceneBuilder> build) => throw new NotImplementedException();

    public static Container Project => throw new NotImplementedException();

    /// <summary>The container of a loaded scene, or the project's if it has none.</summary>
    public static Container Of(string sceneName) => throw new NotImplementedException();

    /// <summary>Ends everything that runs, so that the game can start again in this process.</summary>
    public static void DestroyAll() => throw new NotImplementedException();
}
