namespace BrindleCove.Framework.Ui.Pools;

/// <summary>For things of the engine, such as textures. They end when they are disposed of.</summary>
public class ObjectPool<T>(int initialSize, int maxSize, IGenerator<T> generator) : DisposingPoolBase<T>(initialSize, maxSize, generator)
    where T : class, IDisposablePoolable
{
    protected override void OnDisposed(T poolable) { }
}

/// <summary>For things of the engine that something else takes here. They end with it.</summary>
public class WrappedObjectPool<T>(int initialSize, int maxSize, IGenerator<T> generator)
    : DisposingPoolBase<T>(initialSize, maxSize, generator)
    where T : class, IDisposablePoolable, IWrappedPoolable<IDisposable>
{
    protected override void OnDisposed(T poolable) => poolable.Value.Dispose();
}

/// <summary>For everything else that must be disposed of.</summary>
public class InstancePool<T>(int initialSize, int maxSize, IGenerator<T> generator) : DisposingPoolBase<T>(initialSize, maxSize, generator)
    where T : class, IDisposablePoolable
{
    protected override void OnDisposed(T poolable) { }
}
