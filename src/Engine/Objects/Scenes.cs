using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Objects;

public enum LoadMode
{
    /// <summary>Ends all other scenes first.</summary>
    Single,
    Additive,
}

/// <summary>The scenes that can be loaded and those that are. Loads and unloads take effect at the beginning of a frame.</summary>
public static class Scenes
{
    private static SceneSystem System => GameLoop.Current.Get<SceneSystem>();

    /// <summary>New objects without a parent belong to it, unless another scene is being built.</summary>
    public static Scene Active { get => System.Active; set => System.Active = value; }

    public static IReadOnlyList<Scene> AllLoaded => System.Loaded;

    /// <summary>From the old one to the new one.</summary>
    public static event Action<Scene, Scene> ActiveChanged
    {
        add => System.ActiveChanged += value;
        remove => System.ActiveChanged -= value;
    }

    public static void Define(string name, Action<SceneBuilder> build) => System.Define(name, build);
    public static SceneLoad Load(string name, LoadMode mode = LoadMode.Single) => System.Load(name, mode);
    public static Operation Unload(string name) => System.Unload(name);
    public static bool IsLoaded(string name) => System.IsLoaded(name);

    /// <summary>The first one in any loaded scene, kept objects included.</summary>
    public static T? First<T>(bool inactive = false) where T : class
    {
        foreach (var root in AllRoots())
        {
            if (root.GetBelow<T>(inactive) is { } found) return found;
        }

        return null;
    }

    public static IReadOnlyList<T> All<T>(bool inactive = false) where T : class
    {
        var all = new List<T>();
        foreach (var root in AllRoots()) root.GetAll(all, below: true, inactive);
        return all;
    }

    /// <summary>The first active object of that name; a path with "/" begins at a top object.</summary>
    public static SceneObject? Find(string name)
    {
        var (first, rest) = name.IndexOf('/') is var cut and > 0 ? (name[..cut], name[(cut + 1)..]) : (name, null);
        foreach (var root in AllRoots())
        {
            if (!root.ActiveInHierarchy) continue;
            var found = rest == null ? FindBelow(root, name) : root.Name == first ? root.Transform.Find(rest)?.Object : null;
            if (found is { ActiveInHierarchy: true }) return found;
        }

        return null;
    }

    private static IEnumerable<SceneObject> AllRoots()
    {
        var system = System;
        return system.Loaded.Append(system.Lasting).SelectMany(scene => scene.Roots);
    }

    private static SceneObject? FindBelow(SceneObject place, string name)
    {
        if (place.Name == name) return place;
        var children = place.Transform.Below;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Object is { ActiveInHierarchy: true } child && FindBelow(child, name) is { } found) return found;
        }

        return null;
    }
}
