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
}
