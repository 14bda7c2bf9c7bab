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
    void AnimateMerge(Action? onComplete = null);
    void AnimateCreate(Action? onComplete = null);
    void AnimateCompleteQuest(Action? onComplete = null);
    void AnimateClick();
    void AnimateHint();
    void AnimateFreeze();

    /// <summary>Ends a freeze.</summary>
    void ContinueIdle();
    void ResetAnimation();
}
