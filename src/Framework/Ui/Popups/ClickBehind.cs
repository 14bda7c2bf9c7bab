using System.Collections;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>
/// A window that fades out still takes all touches. Whoever clicks meanwhile means what he sees behind it, so the click comes again when the
/// window is gone.
/// </summary>
internal sealed class ClickBehind(PopupManager popups)
{
    /// <summary>A share of the screen's height. Whoever has hardly moved clicks twice on what closed the window.</summary>
    private const float LeastWay = 0.05f;

    /// <summary>Whoever moves on drags something. Also a share.</summary>
    private const float Tremble = 0.01f;

    private bool _isLeaving;
    private Vector2 _closedAt;
    private Vector2? _pressedAt;
    private BasePopup? _below;

    /// <summary>A window begins to leave.</summary>
    public void Begin() => (_isLeaving, _closedAt, _pressedAt, _below) = (true, Input.MousePosition, null, popups.Uppermost);

    public void Press(Vector2 place)
    {
        if (_isLeaving && Vector2.Distance(place, _closedAt) > LeastWay * Screen.Size.Y) _pressedAt = place;
    }

    /// <summary>It is gone. If another one has come in its place, nobody has clicked anything there.</summary>
    public IEnumerator Repeat()
    {
        _isLeaving = false;
        if (_pressedAt is not { } place) yield break;
        _pressedAt = null;
        while (Input.TouchCount > 0)
        {
            if (Vector2.Distance(Input.GetTouch(0).Position, place) > Tremble * Screen.Size.Y) yield break;
            yield return null;
        }

        if (popups.Uppermost != _below) yield break;
        Input.Pretend(new PlatformEvent.Pointer(0, TouchPhase.Began, place));
        yield return null;
        Input.Pretend(new PlatformEvent.Pointer(0, TouchPhase.Ended, place));
    }
}
