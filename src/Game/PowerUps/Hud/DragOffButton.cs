namespace BrindleCove.Game.PowerUps.Hud;

/// <summary>Tells when somebody pulls at a button and gets away from it. A click with an unsteady hand stays a click.</summary>
public sealed class DragOffButton : Component, IBeginDrag, IDrag
{
    /// <summary>A share of the screen's height.</summary>
    private const float LeastWay = 0.08f;

    private bool _isOff;

    public CallList Begun { get; } = new();

    public void OnBeginDrag(PointerEvent e) => _isOff = false;

    public void OnDrag(PointerEvent e)
    {
        if (_isOff || Vector2.Distance(e.Position, e.PressPosition) < Screen.Size.Y * LeastWay) return;
        _isOff = true;
        Begun.Invoke();
    }
}
