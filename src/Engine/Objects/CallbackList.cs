namespace BrindleCove.Engine.Objects;

/// <summary>
/// Components that want one callback, oldest first. Adding and dying are allowed while it is called; the dead are
/// swept out afterwards, all at once.
/// </summary>
internal sealed class CallbackList
{
    private readonly List<Component> _components = [];
    private int _dead;
    private bool _isCalling;

    public void Add(Component component)
    {
        // A list that is rarely called would otherwise keep the dead of every restart, and all they hold.
        if (!_isCalling && _dead > _components.Count / 2) Sweep();
        _components.Add(component);
    }

    public void NoteDeath() => _dead++;

    public void Call(Action<Component> callback)
    {
        _isCalling = true;
        for (var i = 0; i < _components.Count; i++) callback(_components[i]);
        _isCalling = false;
        Sweep();
    }

    public List<Component> Living()
    {
        Sweep();
        return [.. _components];
    }

    private void Sweep()
    {
        if (_dead == 0) return;
        _components.RemoveAll(static component => component.IsGone);
        _dead = 0;
    }
}
