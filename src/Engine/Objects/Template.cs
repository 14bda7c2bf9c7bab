using System.Numerics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Objects;

/// <summary>A template whose kind isn't known here.</summary>
public interface ITemplate
{
    string Name { get; }
    Component Create(Transform? parent = null);
}

/// <summary>Makes fresh trees of objects with a function; nothing is ever copied from a living object.</summary>
public sealed class Template<T>(string name, Func<Builder, T> build) : ITemplate where T : Component
{
    public string Name => name;

    /// <summary>Its pool has been prepared or used.</summary>
    public bool HasPool => GameLoop.Current.Get<PoolSystem>().Has(this);

    /// <summary>
    /// Injected and enabled on return, inside a builder once the whole tree stands; the last child of its parent. It stands as it was
    /// built, unless a place in the world is given.
    /// </summary>
    public T Create(Transform? parent = null, Vector3? position = null) => Create(parent, position, null);

    /// <summary>As <see cref="Create(Transform?, Vector3?)"/>, from the pool if it holds one.</summary>
    public T Spawn(Transform? parent = null, Vector3? position = null) => Pool.Take(parent, position);

    /// <summary>Back to the pool. Returning something twice does nothing.</summary>
    public void Despawn(T item) => Pool.TakeBack(item);

    /// <param name="madeAhead">So many lie ready.</param>
    /// <param name="cullAbove">More than these are not kept; 0 keeps all.</param>
    /// <param name="keepAcrossScenes">What lies in the pool outlives the scene.</param>
    public void PreparePool(int madeAhead = 0, int cullAbove = 0, bool keepAcrossScenes = true) =>
        Pool.Prepare(madeAhead, cullAbove, keepAcrossScenes);

    Component ITemplate.Create(Transform? parent) => Create(parent);

    /// <param name="parent">None: a top object of the scene that is being built, else of the active one.</param>
    /// <param name="position">None: as it was built.</param>
    /// <param name="built">Called before it is put in place and comes to life.</param>
    internal T Create(Transform? parent, Vector3? position, Action<T>? built) => GameLoop.Current.World.Bear(() =>
    {
        var made = build(new(parent));
        var top = made.Transform;
        while (top.Parent != null && top.Parent != parent) top = top.Parent;
        top.Object.Name = name;
        built?.Invoke(made);
        if (position is { } place) top.Position = place;
        return made;
    });

    private Pool<T> Pool => GameLoop.Current.Get<PoolSystem>().Of(this);
}
