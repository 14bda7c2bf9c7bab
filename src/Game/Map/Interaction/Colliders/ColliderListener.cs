/*
 * Keeps callbacks in a list and runs them in the order they were added.
 */
namespace BrindleCove.Game.Map.Interaction.Colliders;

/// <summary>Lets anybody hear when a collider is pressed.</summary>
public sealed class ColliderListener : Component, IPointerDown
{
    private readonly List<Action> _mouseDownCallbacks = [];

    public void AddMouseDownListener(Action callback) => _mouseDownCallbacks.Add(callback);
    public void RemoveMouseDownListener(Action callback) => _mouseDownCallbacks.Remove(callback);

    public void OnPointerDown(PointerEvent e)
    {
        // Runs over a copy, since a callback may add or remove listeners, which would otherwise
        // break the loop.
        foreach (var callback in _mouseDownCallbacks.ToList()) callback();
    }
}
