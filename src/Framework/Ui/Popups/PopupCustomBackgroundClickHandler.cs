namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Lets a part of a popup count as the background: a press on it is one outside the popup.</summary>
public sealed class PopupCustomBackgroundClickHandler : Component, IPointerDown
{
    [Inject] private PopupManager _popupManager = null!;

    public void OnPointerDown(PointerEvent e) => _popupManager.OnPointerDownToBlocker(e);
}
