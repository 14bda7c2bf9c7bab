/*
 * Saves making things anew by reusing returned ones. Get pops an idle thing or has the generator
 * make one; Release resets and stacks it, or finalizes it when the stack is full. Both sizes
 * concern idle things only, for what is handed out isn't counted. Derived pools add their part in
 * OnPooled and OnFinalized.
 */
namespace BrindleCove.Framework.Ui.Pools;

/// <summary>
/// Keeps idle things, the last returned on top. What is handed out belongs to the caller; what is returned above the
/// maximum is finalized.
/// </summary>
public abstract class PoolBase<T> : IPool<T>, IDisposable where T : class, IPoolable
{
    private readonly int _defaultInitialSize;
    private readonly int _defaultMaxSize;
    private readonly Stack<T> _stack;
    private int _initialSize;
    private int _maxSize;

    /// <summary>
    /// Fill runs OnPooled before the body of a derived constructor. An override may rely on field
    /// initialisers and captured primary constructor parameters, as SceneObjectPool does with its
    /// generator, but on nothing set later.
    /// </summary>
    protected PoolBase(int initialSize, int maxSize, IGenerator<T> generator)
    {
        (_initialSize, _maxSize) = (_defaultInitialSize, _defaultMaxSize) = (initialSize, maxSize);
        PoolableGenerator = generator;
        _stack = new(initialSize);
        Fill();
    }

    protected IGenerator<T> PoolableGenerator { get; }

    /// <summary>Nothing lies idle.</summary>
    public bool IsEmpty => _stack.Count == 0;

    public virtual T Get() => _stack.TryPop(out var idle) ? idle : PoolableGenerator.Generate();

    public virtual void Release(T poolable)
    {
        if (poolable == null)
        {
            LogManager.sendLogErrorEvent(
                "Null poolable attempted to be released", LogPriority.HIGH, "PoolBase", nameof(Release),
                new Dictionary<string, object?> { ["PoolType"] = GetType().Name, ["PoolableType"] = typeof(T).Name });
            return;
        }

        // With a maximum of 5 and 5 idle, the sixth is finalized without Reset or OnPooled.
        if (_stack.Count >= _maxSize)
        {
            FinalizePoolable(poolable);
            return;
        }

        // Reset comes before OnPooled, so a scene object is put in order while it is still where
        // its user had it.
        poolable.Reset();
        _stack.Push(poolable);
        OnPooled(poolable);
    }

    public void Reinitialize(int initialSize, int maxSize)
    {
        (_initialSize, _maxSize) = (initialSize, maxSize);
        RefreshStackSize();
    }

    public void ResetToDefaults() => Reinitialize(_defaultInitialSize, _defaultMaxSize);

    /// <summary>
    /// Trims from the top, so the last returned go first: with 4 idle, sizes 1 and 2 finalize the
    /// upper two.
    /// </summary>
    public void RefreshStackSize()
    {
        while (_stack.Count > _maxSize) FinalizePoolable(_stack.Pop());
        Fill();
    }

    /// <summary>
    /// Ends only what lies idle; things in use stay with their users.
    /// </summary>
    public virtual void Dispose()
    {
        while (_stack.TryPop(out var idle)) FinalizePoolable(idle);
    }

    /// <summary>Lets go of it for good. Safe on none.</summary>
    protected void FinalizePoolable(T? poolable)
    {
        if (poolable != null) OnFinalized(poolable);
    }

    /// <summary>It lies idle now.</summary>
    protected virtual void OnPooled(T poolable) { }

    /// <summary>No pool keeps it any more.</summary>
    protected virtual void OnFinalized(T poolable) { }

    /// <summary>
    /// New things get OnPooled but no Reset, so the generator must deliver them ready for use.
    /// </summary>
    private void Fill()
    {
        while (_stack.Count < _initialSize)
        {
            var made = PoolableGenerator.Generate();
            _stack.Push(made);
            OnPooled(made);
        }
    }
}
