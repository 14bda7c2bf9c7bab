namespace BrindleCove.Game.Encounters.Popup;

/// <summary>
/// A kindness has no price tag. The button tells what it costs when the mouse rests on it, or when the player hasn't got enough. To fingers
/// it always does: they can't rest on it.
/// </summary>
public sealed class QuietPrice : Component, IMouseRest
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

    public void OnMouseRest()
    {
        _isAsked = true;
        Refresh();
    }

    public void OnMouseLeave()
    {
        _isAsked = false;
        Refresh();
    }

    private void Refresh()
    {
        var (face, isShown) = (Object.Get<ButtonFace>()!, _isAsked || !_isAffordable || !Input.HasMouse);
        face.Label.Object.SetActive(isShown);
        face.Icon!.Object.SetActive(isShown);
    }
}
