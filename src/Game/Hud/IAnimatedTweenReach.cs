namespace BrindleCove.Game.Hud;

/// <summary>Where icons land.</summary>
public interface IAnimatedTweenReach
{
    /// <summary>One has just arrived.</summary>
    void AnimateTweenReach();
}
