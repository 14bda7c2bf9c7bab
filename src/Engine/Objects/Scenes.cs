using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Objects;

public enum LoadMode
{
    /// <summary>Ends all other scenes first.</summary>
    Single,
    Additive,
}

/// <summary>The scenes that can be loaded and those that are. Loads and unloads take effect in a later frame.</summary>
public static class Scenes
{
    /// <summary>The order of definition is the build index.</summary>
    public static void Define(string name, Action<SceneBuilder> build) => throw new NotImplementedException();
    public static SceneLoad Load(string name, LoadMode mode = LoadMode.Single) => throw new NotImplementedException();
    public static Operation Unload(string name) => throw new NotImplementedException();

    /// <summary>New objects without a parent belong to it.</summary>
    public static Scene Active { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static event Action<Scene, Scene> ActiveChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public static bool IsLoaded(string name) => throw new NotImplementedException();

    public static T? First<T>(bool inactive = false) where T : class => throw new NotImplementedException();
    public static IReadOnlyList<T> All<T>(bool inactive = false) where T : class => throw new NotImplementedException();
    public static SceneObject? Find(string name) => throw new NotImplementedException();
}
