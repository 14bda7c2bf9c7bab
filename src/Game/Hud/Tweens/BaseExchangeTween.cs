namespace BrindleCove.Game.Hud.Tweens;

/// <summary>The picture of a cost.</summary>
public abstract class BaseExchangeTween : ScreenBaseTween<BaseExchangeTweenData>
{
    public Image Image { get; set; } = null!; // set by the template

    protected override void OnSetData() => TweenData.LoadSprite?.Invoke(Image, TweenData.ExchangeData);
}
