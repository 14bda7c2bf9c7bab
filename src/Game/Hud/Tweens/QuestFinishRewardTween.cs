namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Jumps out of a finished quest and flies straight to its counter.</summary>
public sealed class QuestFinishRewardTween : BaseTween;
