using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Hud;

/// <summary>Where icons land.</summary>
public interface IAnimatedTweenReach
{
    /// <summary>Icons are about to set out for here.</summary>
    void AwaitTweens() { }

    /// <summary>An icon has just arrived.</summary>
    void AnimateTweenReach();

    /// <summary>What it was an icon of.</summary>
    void TellArrived(ExchangeData arrived) { }
}
