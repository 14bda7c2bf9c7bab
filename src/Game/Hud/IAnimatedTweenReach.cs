namespace BrindleCove.Game.Hud;

/// <summary>Where icons land.</summary>
public interface IAnimatedTweenReach
{
    /// <summary>Icons are about to set out for here.</summary>
    void AwaitTweens() { }

    /// <summary>An icon has just arrived.</summary>
    void AnimateTweenReach();
}
