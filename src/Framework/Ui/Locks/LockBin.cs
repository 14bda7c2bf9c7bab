namespace BrindleCove.Framework.Ui.Locks;

/// <summary>
/// Holds something back as long as anybody wants it held. Each caller adds a key of its own and removes it when done.
/// A key counts once, however often it was added.
/// </summary>
public class LockBin<T> where T : notnull
{
    private readonly HashSet<T> _bin = [];
    private readonly List<Action<bool>> _lockChangedListeners = [];
    private readonly List<Action<bool>> _lockBinUpdatedListeners = [];
    private readonly List<T> _serializedHashes = [];
    private bool _locked;

    /// <summary>A new list of the keys held.</summary>
    public List<T> Locks => [.. _bin];

    public bool IsLocked() => _locked;
    public bool ContainsLockHash(T key) => _bin.Contains(key);

    public void Add(T key)
    {
        _bin.Add(key);
        if (!_locked)
        {
            _locked = true;
            Tell(_lockChangedListeners);
        }

        Tell(_lockBinUpdatedListeners);
    }

    public void Remove(T key)
    {
        if (_bin.Remove(key) && _bin.Count == 0 && _locked)
        {
            _locked = false;
            Tell(_lockChangedListeners);
        }

        Tell(_lockBinUpdatedListeners);
    }

    /// <summary>Lets go of all keys without telling anybody.</summary>
    public void Reset()
    {
        _bin.Clear();
        _locked = false;
    }

    /// <summary>Told when the first key comes and when the last one goes.</summary>
    public void AddLockChangedListener(Action<bool> listener) => _lockChangedListeners.Add(listener);
    public void RemoveLockChangedListener(Action<bool> listener) => _lockChangedListeners.Remove(listener);

    /// <summary>Told after every add and every remove.</summary>
    public void AddLockBinUpdatedListener(Action<bool> listener) => _lockBinUpdatedListeners.Add(listener);
    public void RemoveLockBinUpdatedListener(Action<bool> listener) => _lockBinUpdatedListeners.Remove(listener);

    /// <summary>Drops those who hear of changes; who hears of every update stays.</summary>
    public void RemoveAllListeners() => _lockChangedListeners.Clear();

    public void OnBeforeSerialize()
    {
        _serializedHashes.Clear();
        _serializedHashes.AddRange(_bin);
    }

    public void OnAfterDeserialize()
    {
        _bin.Clear();
        _bin.UnionWith(_serializedHashes);
    }

    /// <summary>Who holds it.</summary>
    public override string ToString() => string.Join(", ", _bin);

    private void Tell(List<Action<bool>> listeners)
    {
        for (var i = 0; i < listeners.Count; i++) listeners[i](_locked);
    }
}
