namespace BrindleCove.Engine.Objects;

/// <summary>
/// Builds a tree of objects. No callback of what it makes runs before the whole tree stands. Other parts of the
/// engine and the widget kit add their own things as extension methods.
/// </summary>
public class Builder
{
    private readonly Transform? _root;

    internal Builder(Transform? root) => _root = root;

    /// <summary>A new object; without a parent it is the top of what is built.</summary>
    public SceneObject New(string name, Transform? parent = null) => new(name, parent ?? _root);

    /// <summary>A new object with one component.</summary>
    public T New<T>(string name, Transform? parent = null) where T : Component => New(name, parent).Add<T>();
}
