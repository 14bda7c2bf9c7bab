namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Dims the game beneath the top popup and takes the touches that miss it.</summary>
public sealed class BackgroundBlocker : Component, IPointerDown
{
    public const float DefaultBlockerAlpha = 140f / 255;
    private const float FadeSeconds = 0.1f;

    private PopupManager? _popupManager;

    public Image Blocker = null!; // set by the template

    public void Init(PopupManager popupManager) => _popupManager = popupManager;
    public void OnPointerDown(PointerEvent e) => _popupManager?.OnPointerDownToBlocker(e);
    public void SetVisibility(bool isVisible) => Blocker.Enabled = isVisible;

    public void SetTransparency(float alpha)
    {
        Tween.Kill(Blocker);
        Blocker.Color = Blocker.Color.WithAlpha(alpha);
    }

    /// <summary>
    /// Comes as gently as the window. If that takes long to be drawn for the first time, nobody looks into mere dark until then.
    /// </summary>
    public void FadeIn()
    {
        var alpha = Blocker.Color.A;
        SetTransparency(0);
        Blocker.FadeTo(alpha, FadeSeconds).Unscaled().On(Blocker);
    }

    /// <summary>Keeps the transparency. None changes nothing.</summary>
    public void SetColor(Color? color)
    {
        if (color is { } given) Blocker.Color = given.WithAlpha(Blocker.Color.A);
    }
}
