/*
 * Compares IsOpen with the last state told after each add or remove, and calls the action only
 * when the two differ.
 */
namespace BrindleCove.Framework.Ui.Locks;

/// <summary>Tells when it opens and when it closes. Keys count once.</summary>
public sealed class ActionKeyCounter(Action<bool> action) : KeyCounter(isUniqueCount: true)
{
    private readonly Action<bool> _action = action;
    /// <summary>
    /// Starts open untold: the first key calls the action with false, a second calls nothing.
    /// </summary>
    private bool _open = true;

    public override void AddLock(string key)
    {
        base.AddLock(key);
        SetState(IsOpen());
    }

    public override void RemoveLock(string key)
    {
        base.RemoveLock(key);
        SetState(IsOpen());
    }

    public void SetState(bool value)
    {
        if (_open == value) return;
        _open = value;
        _action(value);
    }
}
