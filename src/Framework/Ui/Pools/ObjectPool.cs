namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Disposes of what it can't keep.</summary>
public class ObjectPool<T>(int initialSize, int maxSize, IGenerator<T> generator) : PoolBase<T>(initialSize, maxSize, generator)
    where T : class, IDisposablePoolable
{
    protected override void OnFinalized(T poolable)
    {
        base.OnFinalized(poolable);
        poolable.Dispose();
    }
}
