namespace BrindleCove.Game.Hud;

/// <summary>Where icons land.</summary>
public interface IAnimatedTweenReach
{
    /// <summary>The first icon has set out for here.</summary>
    void AwaitTweens() { }

    /// <summary>An icon has just arrived.</summary>
    void AnimateTweenReach();
}
