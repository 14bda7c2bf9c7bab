namespace BrindleCove.Engine.Input;

/// <summary>
/// Hears of the first touch beside the pointer events. It is told of a held touch before they are sent and of its end
/// after them, so that a click can still discard the touch.
/// </summary>
public interface ITouchHook
{
    void TouchHeld(Touch touch);
    void TouchReleased(Touch touch);
}
