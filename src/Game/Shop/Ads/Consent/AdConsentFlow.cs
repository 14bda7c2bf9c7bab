using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Game.Shop.Ads.Provider;

namespace BrindleCove.Game.Shop.Ads.Consent;

/// <summary>
/// Where a server setting wants it, the player says before the first film of a session what they allow. Without their answer there are no
/// films until the next start.
/// </summary>
public sealed class AdConsentFlow
{
    [Inject] private readonly IAdConsentModule _module = null!;
    [Inject] private readonly AdService _adService = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private bool _isConsentUpdateDone = true;
    private bool _isAskedForConsent;
    private Action? _waitingFilm;

    public bool CanRequestAds => _module.CanRequestAds;
    public AdConsentStatus Status => _module.Status;

    /// <summary>Asks first, if that is still to be done.</summary>
    public void BeforeFilm(Action show)
    {
        if (!_isConsentUpdateDone) return;
        if (_isAskedForConsent || !_userManager.IsSettingOn("EnableAndroidConsentCheck"))
        {
            show();
            return;
        }

        _waitingFilm = show;
        AskForConsent();
    }

    /// <summary>The player has clicked "Play". If their last answer has brought no films, they are asked again.</summary>
    public void StartConsentAskCheck()
    {
        if (AdConsentController.CanConsentQuery()) AskForConsent();
    }

    public void Reset() => _module.Reset();

    private void AskForConsent()
    {
        LoadingPanel.Show();
        (_isConsentUpdateDone, _isAskedForConsent) = (false, true);
        _signalBus.Fire<AdConsentShownSignal>();
        _module.RequestUpdate(error =>
        {
            LoadingPanel.Hide();
            if (error == null) _module.ShowFormIfRequired(OnConsentInfoUpdated);
            else OnConsentInfoUpdated(error);
        });
    }

    private void OnConsentInfoUpdated(string? error)
    {
        _signalBus.Fire<AdConsentHiddenSignal>();
        if (error != null)
        {
            LogManager.sendLogErrorEvent("Consent, consentError : " + error, LogPriority.HIGH, nameof(AdActivationManager),
                nameof(OnConsentInfoUpdated));
            return;
        }

        _isConsentUpdateDone = _module.CanRequestAds;
        if (AdConsentController.CanConsentQuery())
        {
            AdConsentController.DisableConsentQuery();
            _adService.LoadAd();
        }

        var film = _waitingFilm;
        _waitingFilm = null;
        if (_isConsentUpdateDone) film?.Invoke();
    }
}
