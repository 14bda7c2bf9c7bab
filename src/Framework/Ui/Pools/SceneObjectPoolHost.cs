/*
 * Wraps a SceneObjectPool in a component and passes calls on to it. Init must come first: until
 * then only Dispose works, and does nothing.
 */
namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Gives a pool a place in the scene: what is idle lies below it.</summary>
public class SceneObjectPoolHost<T> : Component, IDisposable where T : Component, IPoolable, ISceneObjectPoolable
{
    private SceneObjectPool<T>? _pool;

    private SceneObjectPool<T> Pool => _pool ?? throw new InvalidOperationException($"{this} has no pool yet: call Init");

    public void Init(int initialSize, int maxSize, Template<T> template) =>
        Init(initialSize, maxSize, new RawTemplateProvider<T>(template));

    /// <summary>
    /// The pool makes its first things within this call, under the host's own Transform, so the
    /// template must be ready by now.
    /// </summary>
    public void Init(int initialSize, int maxSize, ITemplateProvider<T> templateProvider) =>
        _pool = new(initialSize, maxSize, new SceneObjectGenerator<T>(templateProvider, Transform));

    public T Get(Transform parent) => Pool.Get(parent);
    public void Release(T poolable) => Pool.Release(poolable);
    public void Reinitialize(int initialSize, int maxSize) => Pool.Reinitialize(initialSize, maxSize);
    public void ResetToDefaults() => Pool.ResetToDefaults();
    public virtual void Dispose() => _pool?.Dispose();
}
