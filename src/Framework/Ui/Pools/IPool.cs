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

/// <summary>Makes what a pool lacks.</summary>
public interface IGenerator<out T>
{
    T Generate();
}
