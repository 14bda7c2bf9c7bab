namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Hops out of a cleared item, rests a moment and sails to its counter.</summary>
public sealed class MapItemRewardTween : BaseTween;
