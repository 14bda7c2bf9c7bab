using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Common.Tutorial;

/// <summary>The hand of the lessons, for whoever else has something to show.</summary>
public interface ITutorialHand
{
    /// <summary>Leads over and over from the tool over all of these, beginning with the first one.</summary>
    void ShowSweep(Component tool, IReadOnlyList<MapItem> over);
    void AnimateHide();
}
