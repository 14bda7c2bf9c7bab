namespace BrindleCove.Engine.Objects;

/// <summary>
/// Components that want one callback, oldest first. Adding and dying are allowed while it is called; the dead are
/// swept out afterwards, all at once.
/// </summary>
internal sealed class CallbackList
{
    private readonly List<Component> _components = [];
    private int _dead;

    public void Add(Component component) => _components.Add(component);
    public void NoteDeath() => _dead++;

    public void Call(Action<Component> callback)
    {
        for (var i = 0; i < _components.Count; i++) callback(_components[i]);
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
