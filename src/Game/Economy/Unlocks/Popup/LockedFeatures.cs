using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Economy.Unlocks.Popup;

/// <summary>Tells players who touch something too early what it waits for.</summary>
public sealed class LockedFeatures
{
    private const int LevelsInSight = 2;
    private const string Later = "feature.unlock.later";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;

    /// <summary>A number means something only shortly before. Whoever has reached it already waits for the story.</summary>
    public void Explain(FeatureType type, int unlockLevel)
    {
        if (unlockLevel - _levelManager.GetLevel() is > 0 and <= LevelsInSight)
            Explain(type, "level", unlockLevel.ToString(CultureInfo.InvariantCulture));
        else _popupManager.Show<FeatureUnlockPopup>(new FeatureUnlockPopupData(type, _localizationManager.GetLocalizedString(Later)));
    }

    /// <param name="type">The feature.</param>
    /// <param name="parameter">What its text leaves open.</param>
    /// <param name="value">What fills the gap.</param>
    public void Explain(FeatureType type, string parameter, string value) =>
        _popupManager.Show<FeatureUnlockPopup>(new FeatureUnlockPopupData(
            type, _localizationManager.GetLocalizedString(FeatureTypeHelper.GetShortDescription(type), parameter, value)));
}
