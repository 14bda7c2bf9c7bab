using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

public sealed class Scene
{
    private readonly List<SceneObject> _roots = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }
    public IReadOnlyList<SceneObject> Roots => _roots;

    /// <summary>The services of this scene, none if it has no context of its own.</summary>
    public Container? Container { get; internal set; }

    /// <summary>It is being unloaded, or the whole game restarts or ends: what ends now needs to tell nobody.</summary>
    internal bool IsEnding { get; private set; }

    internal void Add(SceneObject root) => _roots.Add(root);
    internal void Remove(SceneObject root) => _roots.Remove(root);
    internal int IndexOf(SceneObject root) => _roots.IndexOf(root);

    /// <summary>Changes the order. Nothing happens to one that has left.</summary>
    internal void Move(SceneObject root, int index)
    {
        if (_roots.Remove(root)) _roots.Insert(Math.Clamp(index, 0, _roots.Count), root);
    }

    /// <summary>Nothing in it updates any more. Views say goodbye here, while their services still live.</summary>
    internal void Rest()
    {
        IsEnding = true;
        for (var i = 0; i < _roots.Count;)
        {
            var root = _roots[i];
            root.SetActive(false);
            if (i < _roots.Count && _roots[i] == root) i++; // else it has left, or one before it, and the next one stands here
        }
    }

    internal void End()
    {
        Rest();
        Container?.End();
        while (_roots.Count > 0) _roots[^1].DestroyNow();
    }
}
