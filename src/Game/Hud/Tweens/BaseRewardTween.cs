using System.Globalization;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>The icon of a reward.</summary>
public abstract class BaseRewardTween : ScreenBaseTween<RewardTweenData>
{
    public Image Image { get; set; } = null!; // set by the template

    protected override void OnSetData()
    {
        TweenData.LoadSprite?.Invoke(Image, TweenData.ExchangeData);
        TweenText?.Text = string.Create(CultureInfo.InvariantCulture, $"+{TweenData.ExchangeData.Value}");
    }

    /// <summary>Out of the place where it was earned.</summary>
    protected void Hop(Vector2 way, Curve xCurve, Curve yCurve, float seconds)
    {
        var start = RectTransform.AnchoredPosition;
        Tween.Value(0f, 1f, seconds, share => RectTransform.AnchoredPosition =
            start + new Vector2(way.X * xCurve.Evaluate(share), way.Y * yCurve.Evaluate(share))).Eased(Ease.Linear).On(this);
    }
}
