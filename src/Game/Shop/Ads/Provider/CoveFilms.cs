/*
 * Shows the cove's own films as a popup, and answers for consent as well. LoadAd only sets a flag
 * that stays set, so from then on a film is ready. The popup reports first that it is hidden and
 * then, if the gift was taken, the reward.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Shop.Ads.Provider;

/// <summary>Pella stops by for a word. Nobody pays for it and nothing leaves the machine, so nobody has to be asked.</summary>
public sealed class CoveFilms : IAdProvider, IAdConsentModule
{
    [Inject] private readonly PopupManager _popupManager = null!;

    private bool _isLoaded;
    private Action? _rewardEarnedCallback;
    private Action? _adHiddenCallback;

    public bool CanRequestAds => true;
    public AdConsentStatus Status => AdConsentStatus.NotRequired;

    public void Init(string adUnitIdentifier) { }
    public void LoadAd() => _isLoaded = true;
    public bool IsRewardAdAvailable() => _isLoaded;
    /// <summary>
    /// The callbacks are looked up when the popup closes, not when it opens; one that was not set
    /// is skipped.
    /// </summary>
    public bool ShowRewardAd() => _isLoaded && _popupManager.Show(
        new FilmPopupData(() => _rewardEarnedCallback?.Invoke(), () => _adHiddenCallback?.Invoke())) != null;
    public void SetRewardCallback(Action action) => _rewardEarnedCallback = action;
    public void SetHiddenCallback(Action action) => _adHiddenCallback = action;

    public void RequestUpdate(Action<string?> callback) => callback(null);
    public void ShowFormIfRequired(Action<string?> callback) => callback(null);
    public void Reset() { }
}
