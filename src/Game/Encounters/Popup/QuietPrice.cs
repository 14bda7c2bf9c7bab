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

    public void Show(bool isAffordable)
    {
        _isAffordable = isAffordable;
        Refresh();
    }

    /// <summary>A finger has come to a window that was opened with the mouse: its first tap shows the price.</summary>
    /// <returns>False: it could be seen already, or a mouse could have asked for it.</returns>
    public bool TellFinger()
    {
        if (Input.HasMouse || Object.Get<ButtonFace>()!.Label.Object.ActiveSelf) return false;
        Refresh();
        return true;
    }

    protected override void OnUpdate()
    {
        var isAsked = Input.HasMouse && UIUtils.GetWorldRect(this.Rect()).Contains(Input.MousePosition);
        if (isAsked == _isAsked) return;
        _isAsked = isAsked;
        Refresh();
    }

    private void Refresh()
    {
        var (face, isShown) = (Object.Get<ButtonFace>()!, _isAsked || !_isAffordable || !Input.HasMouse);
        face.Label.Object.SetActive(isShown);
        face.Icon!.Object.SetActive(isShown);
    }
}
