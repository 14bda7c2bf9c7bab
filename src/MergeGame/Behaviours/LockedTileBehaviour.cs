using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>A thing that can't be moved yet.</summary>
/// <param name="element">Where it lies.</param>
/// <param name="activeChildIndex">Which of the lock's pictures is shown.</param>
/// <param name="lockedText">What stands on it.</param>
public sealed class LockedTileBehaviour(TileElement element, int activeChildIndex, string lockedText)
    : FullTileBehaviour<LockedAnimatonController>(element)
{
    public override bool CanMove() => false;
    public override bool CanSwap() => false;

    /// <summary>It shakes, but it holds.</summary>
    public override void OnClicked() => AnimatonController.AnimateClick();

    public override void Initialize()
    {
        base.Initialize();
        AnimatonController.AnimationView.SetView(activeChildIndex, lockedText);
    }

    /// <summary>The lock bursts, and an ordinary one is left.</summary>
    /// <param name="delay">Seconds until it is seen.</param>
    public void OnSpecialUnlock(float delay)
    {
        AnimatonController.AnimateUnlock(delay);
        Tween.Delay(delay, () => BoardSounds.Play(BoardSounds.CrateOpen)).On(TileElement);
        TileElementFactory.UnlockSpecialLockTile(TileElement);
        TileElement.UpdateTileElement(null);
    }
}
