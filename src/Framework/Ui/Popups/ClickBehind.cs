using System.Collections;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>
/// A window that fades out still takes all touches. Whoever clicks meanwhile means what they see behind it, so the click comes again when
/// the window is gone. A second click on what closed the window means nothing behind it, also if it comes when the window is gone.
/// </summary>
internal sealed class ClickBehind(PopupManager popups, PopupTemplateManager templates)
{
    /// <summary>A share of the screen's height. Whoever has hardly moved clicks once more on what closed the window.</summary>
    private const float LeastWay = 0.05f;
    private const float SecondsForSecondClick = 1;

    /// <summary>Whoever has clicked on the veil may soon mean what has lain beneath.</summary>
    private const float SecondsForSecondClickOnVeil = 0.5f;

    /// <summary>A steady clicker clicks once more than there is to read, on the very same spot.</summary>
    private const float LateReach = 12f / 720;
    private const float SecondsForLateClick = 2.5f;

    /// <summary>Whoever moves on drags something. Also a share.</summary>
    private const float Tremble = 0.01f;

    private bool _isLeaving;
    private (Vector2 Place, double Time) _lastTouch = (default, double.NegativeInfinity);
    private Vector2? _pressedAt;
    private BasePopup? _below;
    private (Vector2 Place, double Until)? _closingTouch;

    /// <summary>It will come again.</summary>
    public bool IsClickDue => _pressedAt != null;

    /// <summary>Call it in each frame.</summary>
    public void Follow()
    {
        if (Input.TouchCount > 0) _lastTouch = (Input.GetTouch(0).Position, Time.RealNow);
    }

    /// <summary>A window begins to leave.</summary>
    public void Begin(BasePopup leaving)
    {
        Follow();
        (_isLeaving, _pressedAt, _below) = (true, null, popups.Uppermost);
        _closingTouch = null;
        if (EventSystem.Selected.Alive()?.GetAbove<BasePopup>() == leaving) AwaitSecond(SecondsForSecondClick);
    }

    /// <summary>A click on its veil has made the window leave.</summary>
    public void BeginFromVeil() => AwaitSecond(SecondsForSecondClickOnVeil);

    public void Press(Vector2 place)
    {
        var isSecond = Time.RealNow < _lastTouch.Time + SecondsForSecondClick
            && Vector2.Distance(place, _lastTouch.Place) < LeastWay * Screen.Size.Y;
        if (_isLeaving && !isSecond) _pressedAt = place;
    }

    /// <summary>Call it when the window is gone, before the next one comes.</summary>
    public IEnumerator CatchSecond()
    {
        if (_closingTouch is var (place, until)) yield return Cover(place, LeastWay, until);
    }

    /// <summary>The player has clicked to read on, and there is nothing left to read.</summary>
    public IEnumerator CatchLate() => Cover(_lastTouch.Place, LateReach, _lastTouch.Time + SecondsForLateClick);

    private void AwaitSecond(float seconds) => _closingTouch = (_lastTouch.Place, _lastTouch.Time + seconds);

    private IEnumerator Cover(Vector2 place, float share, double until)
    {
        var left = (float)(until - Time.RealNow);
        if (left <= 0 || popups.DefaultContainer is not { } container) yield break;
        var cover = templates.InteractionBlockerTemplate.Create(container);
        var reach = new Vector2(share * Screen.Size.Y);
        (cover.Rect.AnchorMin, cover.Rect.AnchorMax) = ((place - reach) / Screen.Size, (place + reach) / Screen.Size);
        yield return Wait.RealSeconds(left);
        cover.Alive()?.Object.Destroy();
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
