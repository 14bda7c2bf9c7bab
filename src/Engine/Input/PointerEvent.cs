using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input;

/// <summary>What a handler learns of a finger or the mouse. Positions are pixels from the bottom left.</summary>
/// <param name="Hit">What lay under the pointer when the frame began.</param>
/// <param name="Pressed">Who took the press this event belongs to, or what is dragged by it.</param>
/// <param name="Scroll">Notches of the wheel, only when scrolling.</param>
public readonly record struct PointerEvent(
    int TouchId,
    Vector2 Position,
    Vector2 Delta,
    Vector2 PressPosition,
    SceneObject? Hit,
    SceneObject? Pressed,
    Vector2 Scroll)
{
    /// <summary>
    /// Nobody has let go: the window was lost, or the system took the finger. What was pressed or dragged rests again, and nothing else
    /// comes of it.
    /// </summary>
    public bool IsCanceled { get; init; }
}
