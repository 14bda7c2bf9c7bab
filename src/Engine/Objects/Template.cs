using System.Numerics;

namespace BrindleCove.Engine.Objects;

/// <summary>A template whose kind isn't known here.</summary>
public interface ITemplate
{
    string Name { get; }
    Component Create(Transform? parent = null, Vector3? position = null);
}

/// <summary>Makes fresh trees of objects with a function; nothing is ever copied from a living object.</summary>
public sealed class Template<T> : ITemplate where T : Component
{
    public Template(string name, Func<Builder, T> build) => throw new NotImplementedException();

    public string Name => throw new NotImplementedException();

    /// <summary>Injected and enabled on return, the last child of its parent.</summary>
    public T Create(Transform? parent = null, Vector3? position = null) => throw new NotImplementedException();
    Component ITemplate.Create(Transform? parent, Vector3? position) => Create(parent, position);

    /// <summary>As <see cref="Create"/>, from the pool if it holds one.</summary>
    public T Spawn(Transform? parent = null, Vector3? position = null) => throw new NotImplementedException();

    /// <summary>Back to the pool. Returning something twice does nothing.</summary>
    public void Despawn(T item, float afterSeconds = 0) => throw new NotImplementedException();
    public void PreparePool(int madeAhead = 0, int cullAbove = 0, bool keepAcrossScenes = true) => throw new NotImplementedException();
    public bool HasPool => throw new NotImplementedException();
}
