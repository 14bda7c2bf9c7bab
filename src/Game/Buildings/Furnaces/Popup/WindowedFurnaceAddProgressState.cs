using System.Collections;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>The picture in the window takes what is thrown, and celebrates.</summary>
public sealed class WindowedFurnaceAddProgressState : BaseFurnaceAddProgressState
{
    public FurnaceCenterpieceAnimationComponent CenterpieceAnimationComponent { get; set; } = null!; // both are set by the template
    public Transform IngredientTweenTarget { get; set; } = null!;

    public override Vector3 GetIngredientTweenTarget() => IngredientTweenTarget.Position;

    public override void Refresh()
    {
        base.Refresh();
        CenterpieceAnimationComponent.PlayIdleAnimation();
    }

    protected override IEnumerator OnCompletedSlideTweenEnded()
    {
        CenterpieceAnimationComponent.PlayProgressCompleteAnimation();
        while (!CenterpieceAnimationComponent.IsInStateOfProgressCompleteAnimFinished()) yield return null;
    }
}
