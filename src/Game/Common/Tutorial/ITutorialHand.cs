namespace BrindleCove.Game.Common.Tutorial;

/// <summary>The hand that shows where to tap.</summary>
public interface ITutorialHand
{
    void AnimateShow(SceneObject target, float rotation, float distance, float delay, Action? callback = null);
    void AnimateTap();
    void AnimateHide();
}
