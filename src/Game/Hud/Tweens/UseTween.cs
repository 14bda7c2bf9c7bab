/*
 * Drops a picture from above the place it was spawned at to just over it, shrinking and fading on
 * the way. OnInit starts three animations of equal length, and the end of the fade calls Finish.
 */
namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Something that goes into a building: seeds, feed, or what hastens the work there.</summary>
public sealed class UseTween : BaseExchangeTween
{
    private const float SmallestScale = 0.5f;

    public float FlyDuration { get; set; } = 0.6f;
    public Curve SizeCurve { get; set; } = new(new(0, 0), new(1, 1, Ease.InQuad));
    public Curve SpeedCurve { get; set; } = new(new(0, 0), new(1, 1, Ease.InOutSine));
    /// <summary>
    /// Stays at 0 for the first 0.6 of the way, so with 0.6 seconds of flight the fade begins after
    /// 0.36.
    /// </summary>
    public Curve FadeCurve { get; set; } = new(new(0, 0), new(0.6f, 0), new(1, 1, Ease.InQuad));

    /// <summary>Above the place it was made at.</summary>
    public float StartPosition { get; set; } = 150;
    public float EndPosition { get; set; } = 20;

    protected override void OnInit()
    {
        var place = RectTransform.AnchoredPosition;
        RectTransform.AnchoredPosition = place + new Vector2(0, StartPosition);
        RectTransform.AnchorTo(place + new Vector2(0, EndPosition), FlyDuration).Eased(SpeedCurve);
        RectTransform.ScaleTo(SmallestScale, FlyDuration).Eased(SizeCurve);
        Image.FadeTo(0, FlyDuration).Eased(FadeCurve).OnComplete(Finish);
    }

    private void Finish()
    {
        Arrive();
        // The fade left the picture invisible, and a pooled object would come back so. The scale
        // needs no such step, as CreateScreenTween resets it.
        Image.Color = Image.Color.WithAlpha(1);
    }
}
