using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Lights something of the screen with a rounded frame.</summary>
public sealed class TutorialRectangleFocusComponent : TutorialFocusComponent
{
    /// <summary>The frame of something at the edge of the screen is still seen whole.</summary>
    private const float EdgePixels = 7;

    private Vector4 _offset;

    /// <param name="rectTransformTarget">Something on the screen.</param>
    /// <param name="offset">Widens the frame to the left, right, bottom and top, as shares of the screen.</param>
    /// <param name="onComplete">The frame has closed. Called each time it has aimed anew.</param>
    public void PlayFadeIn(RectTransform rectTransformTarget, Vector4 offset, Action? onComplete = null)
    {
        _offset = offset;
        Begin(() => rectTransformTarget.IsAlive() ? UIUtils.GetWorldRect(rectTransformTarget) : null, onComplete);
    }

    /// <summary>Where it lights nothing, nothing happens and nobody is called.</summary>
    public override void PlayFadeOut(Action? onComplete = null)
    {
        if (IsShown) base.PlayFadeOut(onComplete);
    }

    protected override Rect HoleOver(Rect target)
    {
        var edge = new Vector2(EdgePixels) / Screen.Size;
        var corner = Vector2.Max((target.Position / Screen.Size) - new Vector2(_offset.X, _offset.Z), edge);
        var far =
            Vector2.Min((new Vector2(target.XMax, target.YMax) / Screen.Size) + new Vector2(_offset.Y, _offset.W), Vector2.One - edge);
        return Rect.Between(corner, far);
    }
}
