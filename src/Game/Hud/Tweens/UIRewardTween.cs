namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Hops, rests a moment and sails to its counter.</summary>
public sealed class UIRewardTween : BaseTween;
