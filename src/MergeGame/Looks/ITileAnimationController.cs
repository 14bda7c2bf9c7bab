using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Looks;

/// <summary>Shows a thing and what happens to it. Nothing that counts waits for an animation.</summary>
public interface ITileAnimationController
{
    void Init(TileElement element, TileAnimationModel model);
    void Destroy();

    /// <summary>What waits for the end of an animation is called now.</summary>
    void Clear();

    /// <summary>Drawn over all other things, until <see cref="Unfocus"/>.</summary>
    void Focus();
    void Unfocus();

    /// <summary>Its shadow is farther away the higher it is held.</summary>
    /// <param name="height">From 0 to 1.</param>
    void Lift(float height);
    void AnimateMerge(Action? onComplete = null);
    void AnimateCreate(Action? onComplete = null);

    /// <summary>On its way from where it was made.</summary>
    void AnimateFly();
    void AnimateCompleteQuest(Action? onComplete = null);
    void AnimateClick();
    void AnimateHint();
    void AnimateFreeze();

    /// <summary>Ends a freeze.</summary>
    void ContinueIdle();
    void ResetAnimation();
}
