/*
 * Runs a label through two phases of one span: it keeps its colour for the first 67%, then fades
 * over the rest, and the end of the fade reports the arrival.
 */
namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Words that float up, grow and fade.</summary>
public sealed class FloatingTextTween : ScreenBaseTween<TextTweenData>
{
    private const float ClearShare = 0.67f;

    public Label FloatingText { get; set; } = null!; // set by the template
    public float FlyDuration { get; set; } = 1.2f;
    public float FlyDistance { get; set; } = 120;
    public float ScaleMultiplier { get; set; } = 1.15f;
    public Curve Curve { get; set; } = new(new(0, 0), new(1, 1, Ease.OutQuad));

    /// <summary>
    /// The colour is set with its alpha, which undoes an earlier fade to 0.
    /// </summary>
    protected override void OnSetData()
    {
        (FloatingText.Text, FloatingText.Color) = (TweenData.TweenText ?? "", TweenData.TextColor);
        FloatingText.Transform.LocalScale = new(TweenData.Scale);
    }

    protected override void OnInit()
    {
        // A Duration of 0 means FlyDuration: 1.2 s gives about 0.8 s clear and 0.4 s of fading.
        var seconds = TweenData.Duration == 0 ? FlyDuration : TweenData.Duration;
        var (start, clear) = (RectTransform.AnchoredPosition, seconds * ClearShare);
        RectTransform.ScaleTo(ScaleMultiplier, seconds).Eased(Curve);
        RectTransform.AnchorTo(start + new Vector2(0, FlyDistance * ClearShare), clear).Eased(Curve);
        // Both legs are measured from start, so it ends 120 up, not 200.
        RectTransform.AnchorTo(start + new Vector2(0, FlyDistance), seconds - clear).Eased(Curve).After(clear);
        FloatingText.FadeTo(0, seconds - clear).Eased(Curve).After(clear).OnComplete(Arrive);
    }
}
