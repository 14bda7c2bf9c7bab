using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>The hand that helps whoever rests. Lessons have one of their own, so that neither takes the other's away.</summary>
public sealed class IdleGuideHandController
{
    [Inject(Id = IdleGuideManager.Hand)] private readonly TutorialHandController _hand = null!;

    public void AnimateTap(Transform target) => Show(target, _hand.AnimateTap);

    /// <summary>Over and over.</summary>
    public void Drag(Transform from, Spot target) => Show(from, () => _hand.AnimateDragTo(target));

    public void Hide() => _hand.AnimateHide();

    private void Show(Transform target, Action begin) =>
        _hand.AnimateShow(target, TutorialHandController.LowerRight, 0, callback: begin);
}
