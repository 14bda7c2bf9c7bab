using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>
/// A kindness has no price tag. The button tells what it costs as soon as the mouse is on it, or when the player hasn't got enough. To
/// fingers it always does: they can't come near without a press.
/// </summary>
public sealed class QuietPrice : Component
{
    private bool _isAffordable;
    private bool _isAsked;
    private bool _isTold;

    private bool IsMouseThere => Input.HasMouse && UIUtils.GetWorldRect(this.Rect()).Contains(Input.MousePosition);

    public void Show(bool isAffordable)
    {
        _isAffordable = isAffordable;
        Refresh();
    }

    /// <summary>
    /// Whoever presses without the mouse, by a key or as the first finger in a window that was opened with it, only sees the price. From
    /// then on it stays.
    /// </summary>
    /// <returns>False: it could be seen already, or the mouse has just come to it.</returns>
    public bool TellFirst()
    {
        if (IsMouseThere || Object.Get<ButtonFace>()!.Label.Object.ActiveSelf) return false;
        _isTold = true;
        Refresh();
        return true;
    }

    protected override void OnUpdate()
    {
        var isAsked = IsMouseThere;
        if (isAsked == _isAsked) return;
        _isAsked = isAsked;
        Refresh();
    }

    private void Refresh()
    {
        var (face, isShown) = (Object.Get<ButtonFace>()!, _isAsked || _isTold || !_isAffordable || !Input.HasMouse);
        face.Label.Object.SetActive(isShown);
        face.Icon!.Object.SetActive(isShown);
    }
}
