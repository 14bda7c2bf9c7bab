namespace BrindleCove.Framework.Data;

/// <summary>Holds something back while anybody wants it. Adding a name twice takes one removal.</summary>
public sealed class LockTracker
{
    private readonly HashSet<string> _locks = [];

    public void Add(string key) => _locks.Add(key);
    public void Remove(string key) => _locks.Remove(key);
    public bool IsLocked() => _locks.Count > 0;
    public bool IsUnlocked() => _locks.Count == 0;

    /// <summary>Who holds it.</summary>
    public override string ToString() => string.Join(", ", _locks);
}
