using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.StandIns;

/// <summary>No hand. Whoever waits for it goes on at once.</summary>
public sealed class NoTutorialHand : StandIn<ITutorialHand>, ITutorialHand
{
    public void AnimateShow(SceneObject target, float rotation, float distance, float delay, Action? callback = null) => callback?.Invoke();
    public void AnimateTap() { }
    public void AnimateHide() { }
}
