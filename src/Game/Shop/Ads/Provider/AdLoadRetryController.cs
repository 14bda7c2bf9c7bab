using System.Collections;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Shop.Ads.Provider;

/// <summary>Asks again for a film that hasn't come: after one minute, then after two more, and so on.</summary>
public sealed class AdLoadRetryController : Service
{
    private const int SecondsMore = 60;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly AdActivationManager _adActivationManager = null!;
    [Inject] private readonly AdService _adService = null!;

    private int _retryCount;
    private bool _isWaiting;

    public override IReadOnlyList<IService?> GetDependencies() => [_adActivationManager, _userManager];

    protected override IEnumerator InitializeManager()
    {
        if (_userManager.IsSettingOn("AdLoadRetryEnabled"))
        {
            Listen<AdLoadNoFillSignal>(OnNoFill);
            if (_adActivationManager.AdsAvailable()) OnNoFill(); // the first one has been asked for already
        }

        SetManagerReady();
        yield break;
    }

    private void OnNoFill()
    {
        if (!_isWaiting) StartRoutine(TryLater());
    }

    private IEnumerator TryLater()
    {
        _isWaiting = true;
        yield return Wait.RealSeconds(SecondsMore * (_retryCount + 1));
        _isWaiting = false;
        if (_adService.IsRewardAdAvailable()) yield break;
        _retryCount++;
        _adService.LoadAd();
    }
}
