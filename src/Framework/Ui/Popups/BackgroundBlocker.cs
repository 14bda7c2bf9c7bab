namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Dims the game beneath the top popup and takes the touches that miss it.</summary>
public sealed class BackgroundBlocker : Component, IPointerDown
{
    public const float DefaultBlockerAlpha = 140f / 255;

    private PopupManager? _popupManager;

    public Image Blocker = null!; // set by the template

    public void Init(PopupManager popupManager) => _popupManager = popupManager;
    public void OnPointerDown(PointerEvent e) => _popupManager?.OnPointerDownToBlocker(e);
    public void SetVisibility(bool isVisible) => Blocker.Enabled = isVisible;
    public void SetTransparency(float alpha) => Blocker.Color = Blocker.Color.WithAlpha(alpha);

    /// <summary>Keeps the transparency. None changes nothing.</summary>
    public void SetColor(Color? color)
    {
        if (color is { } given) Blocker.Color = given.WithAlpha(Blocker.Color.A);
    }
}
