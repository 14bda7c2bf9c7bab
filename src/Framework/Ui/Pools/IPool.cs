namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Hands things out and takes them back for the next time.</summary>
public interface IPool<T>
{
    T Get();
    void Release(T poolable);
}

/// <summary>Can be returned to a pool, and is put in order then.</summary>
public interface IPoolable
{
    void Reset();
}

/// <summary>Holds something that must be let go when no pool keeps it.</summary>
public interface IDisposablePoolable : IPoolable, IDisposable;

/// <summary>Takes something to a pool that can't be returned to one itself.</summary>
public interface IWrappedPoolable<out T>
{
    T Value { get; }
}

/// <summary>Marks what lies in a <see cref="SceneObjectPool{T}"/>.</summary>
public interface ISceneObjectPoolable;

/// <summary>Makes what a pool lacks.</summary>
public interface IGenerator<out T>
{
    T Generate();
}
