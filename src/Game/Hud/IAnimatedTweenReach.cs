using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Hud;

/// <summary>Where icons land.</summary>
public interface IAnimatedTweenReach
{
    /// <summary>Icons are about to set out for here.</summary>
    void AwaitTweens() { }

    /// <summary>An icon has just arrived.</summary>
    void AnimateTweenReach();

    /// <summary>What they are icons of: said as they set out, and again as each arrives.</summary>
    void TellFlying(ExchangeData thing) { }
}
