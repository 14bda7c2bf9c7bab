namespace BrindleCove.Game.Hud;

/// <summary>Where icons land.</summary>
public interface IAnimatedTweenReach
{
    /// <summary>The first of them sets out.</summary>
    void AwaitTweens() { }

    /// <summary>One has just arrived.</summary>
    void AnimateTweenReach();
}
