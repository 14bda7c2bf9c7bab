namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Disposes of what it can't keep.</summary>
public abstract class DisposingPoolBase<T>(int initialSize, int maxSize, IGenerator<T> generator)
    : PoolBase<T>(initialSize, maxSize, generator)
    where T : class, IDisposablePoolable
{
    protected sealed override void OnFinalized(T poolable)
    {
        base.OnFinalized(poolable);
        poolable.Dispose();
        OnDisposed(poolable);
    }

    /// <summary>It has let go of what it held.</summary>
    protected abstract void OnDisposed(T poolable);
}
