using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Economy.Unlocks.Popup;

/// <summary>Tells players who touch something too early what it waits for.</summary>
public sealed class LockedFeatures
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public void Explain(FeatureType type, int unlockLevel) => Explain(type, "level", unlockLevel.ToString(CultureInfo.InvariantCulture));

    /// <param name="type">The feature.</param>
    /// <param name="parameter">What its text leaves open.</param>
    /// <param name="value">What fills the gap.</param>
    public void Explain(FeatureType type, string parameter, string value) =>
        _popupManager.Show<FeatureUnlockPopup>(new FeatureUnlockPopupData(
        type, _localizationManager.GetLocalizedString(FeatureTypeHelper.GetShortDescription(type), parameter, value)));
}
