using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Unlocks.Popup;

/// <param name="featureType">What was touched too early.</param>
/// <param name="shortDescText">What it waits for, in the player's language.</param>
public sealed class FeatureUnlockPopupData(FeatureType featureType, string shortDescText) : PopupData(nameof(FeatureUnlockPopup))
{
    public FeatureType FeatureType => featureType;
    public string ShortDescText => shortDescText;
}
