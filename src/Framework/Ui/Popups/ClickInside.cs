using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>
/// What was clicked in a window may be gone at once, such as the arrow to the last page, or may have moved with the window. Whoever clicks
/// twice out of habit then clicks beside the window, and means nothing there.
/// </summary>
public sealed class ClickInside
{
    private readonly SecondClick _secondClick = new();
    private bool _isTaken;

    /// <summary>A click beside a window there belongs to the one before, which a window has taken.</summary>
    public bool IsSecondAt(Vector2 place) => _secondClick.IsDueAt(place);

    /// <summary>Call it in each frame.</summary>
    internal void Follow()
    {
        if (Input.TouchCount == 0) return;
        var touch = Input.GetTouch(0);
        if (touch.Phase == TouchPhase.Began)
        {
            _isTaken = EventSystem.TopUiAt(touch.Position) is { } top && top.GetAbove<BasePopup>() != null
                && top.Get<PopupCustomBackgroundClickHandler>() == null;
            if (_isTaken) _secondClick.AwaitAt(touch.Position);
        }
        else if (_isTaken) _secondClick.Await();
    }
}
