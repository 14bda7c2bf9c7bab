using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Live.Cascades.Progress;

/// <param name="cascadeFeature">Whose running track is shown: one of <see cref="CascadeFeatureConstants"/>.</param>
/// <param name="title">A text key.</param>
public sealed class MilestoneRewardsPopupData(string cascadeFeature, string title) : PopupData(nameof(MilestoneRewardsPopup))
{
    public string CascadeFeature => cascadeFeature;
    public string Title => title;
}
