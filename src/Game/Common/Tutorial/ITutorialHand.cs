using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Common.Tutorial;

/// <summary>The hand that shows where to tap.</summary>
public interface ITutorialHand
{
    void AnimateShow(SceneObject target, float rotation, float distance, float delay, Action? callback = null);
    void AnimateTap();

    /// <summary>Leads over and over from the tool over all of these.</summary>
    void ShowSweep(Component tool, float rotation, IReadOnlyList<MapItem> over);
    void AnimateHide();
}
