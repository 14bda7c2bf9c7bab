/*
 * Keeps a count for each held key. An entry leaves the dictionary with its last hold, so being
 * open simply means that the dictionary is empty.
 */
using System.Globalization;

namespace BrindleCove.Framework.Ui.Locks;

/// <summary>Open while no key is held. A key added twice must be removed twice, unless keys count once.</summary>
public class KeyCounter(bool isUniqueCount = false)
{
    private readonly bool _isUniqueCount = isUniqueCount;
    private Dictionary<string, int> _keys = [];

    /// <summary>
    /// When counting, two adds of "a" give 2, one removal leaves 1, and the next drops the entry.
    /// </summary>
    public virtual void AddLock(string key) => _keys[key] = _isUniqueCount ? 1 : _keys.GetValueOrDefault(key) + 1;

    public virtual void RemoveLock(string key)
    {
        if (!_keys.TryGetValue(key, out var count))
        {
            // Only counted keys need adds and removes in pairs, so a unique one may be removed
            // again silently.
            if (!_isUniqueCount) App.Log(LogKind.Error, $"key {key} is not in the dictionary.");
            return;
        }

        if (_isUniqueCount || count == 1) _keys.Remove(key);
        else _keys[key] = count - 1;
    }

    public bool IsOpen() => _keys.Count == 0;
    public void Reset() => _keys = [];

    /// <summary>Who holds it.</summary>
    public override string ToString() => string.Join(", ", _keys.Keys);

    public string LogDictionary() =>
        string.Concat(_keys.Select(entry => string.Format(CultureInfo.InvariantCulture, "{0}:{1}, ", entry.Key, entry.Value)));
}
