namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>What a repeated change does at the end of each round.</summary>
public enum LoopKind
{
    Restart,
    Yoyo,
}
