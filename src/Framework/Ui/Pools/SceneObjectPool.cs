/*
 * Adds the scene to PoolBase: Get switches a thing on, OnPooled takes it home and switches it off,
 * and OnFinalized destroys it.
 */
namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Scene objects: active with their user, inactive under the pool's own parent while they are idle.</summary>
public sealed class SceneObjectPool<T>(int initialSize, int maxSize, SceneObjectGenerator<T> generator)
    : PoolBase<T>(initialSize, maxSize, generator)
    where T : Component, IPoolable, ISceneObjectPoolable
{
    public override T Get()
    {
        var poolable = base.Get();
        poolable.Object.SetActive(true);
        return poolable;
    }

    public T Get(Transform parent)
    {
        if (!IsEmpty)
        {
            var idle = Get();
            idle.Transform.SetParent(parent);
            return idle;
        }

        // The base Get knows no parent, so it is lent through the generator. It is taken back even
        // if creation throws, or later things would be made under a stranger.
        generator.GenerationParent = parent;
        try
        {
            return Get();
        }
        finally
        {
            generator.ResetGenerationParent();
        }
    }

    protected override void OnPooled(T poolable)
    {
        poolable.Transform.SetParent(generator.DefaultGenerationParent);
        poolable.Object.SetActive(false);
    }

    protected override void OnFinalized(T poolable) => poolable.Object.Destroy();
}
