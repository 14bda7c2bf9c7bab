/*
 * Acquire pops the last returned item or calls createFunc; Release sets no upper limit, and Clear
 * merely drops the references, so items that need disposing are the caller's concern.
 */
namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Nothing but a stack: it checks, resets and destroys nothing.</summary>
public sealed class SimplePool<T>
{
    private readonly Stack<T> _pool = [];
    private readonly Func<T> _createFunc;

    public SimplePool(Func<T> createFunc, int initialSize = 0)
    {
        _createFunc = createFunc;
        for (var i = 0; i < initialSize; i++) _pool.Push(createFunc());
    }

    public T Acquire() => _pool.TryPop(out var idle) ? idle : _createFunc();
    public void Release(T item) => _pool.Push(item);
    public void Clear() => _pool.Clear();
}
