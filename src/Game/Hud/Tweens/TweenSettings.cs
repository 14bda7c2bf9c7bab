namespace BrindleCove.Game.Hud.Tweens;

/// <summary>A kind of flying picture: how one is made, and how many lie ready.</summary>
/// <param name="Kind">The class of its component.</param>
/// <param name="Tween">Makes one.</param>
/// <param name="Size">Its rectangle.</param>
/// <param name="PoolInitialCount">So many lie ready.</param>
/// <param name="TimeBetweenTweens">Seconds between the icons of one reward.</param>
public sealed record TweenSettings(Type Kind, Template<ScreenBaseTween> Tween, Vector2 Size, int PoolInitialCount, float TimeBetweenTweens);
