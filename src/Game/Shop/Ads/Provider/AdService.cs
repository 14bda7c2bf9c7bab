/*
 * Stands between the game and whichever provider has the films. Init hands over the unit id and
 * asks for the first film; after that a reward or a returning connection asks for the next.
 * Callbacks set here are passed on to the provider.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Connection;

namespace BrindleCove.Game.Shop.Ads.Provider;

/// <summary>Keeps a film ready: the next one is fetched after each reward, and when the connection is back.</summary>
public sealed class AdService : Service
{
    [Inject] private readonly IAdProvider _adProvider = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private bool _isInitialized;

    public void Init(string adUnitId)
    {
        _adProvider.Init(adUnitId);
        _adProvider.LoadAd();
        _isInitialized = true;
    }

    public bool IsRewardAdAvailable() => _adProvider.IsRewardAdAvailable();
    public void LoadAd() => _adProvider.LoadAd();
    public bool ShowRewardAd() => _adProvider.ShowRewardAd();
    public void SetHiddenCallback(Action action) => _adProvider.SetHiddenCallback(action);

    public void SetRewardCallback(Action action) => _adProvider.SetRewardCallback(() =>
    {
        // The action runs before the signal, so listeners find its changes already made.
        action();
        _signalBus.Fire<AdRewardCallbackSignal>();
        _adProvider.LoadAd();
    });

    protected override IEnumerator InitializeManager()
    {
        Listen<InternetStatusChangedSignal>(signal =>
        {
            // Before Init the provider has no unit id, so a connection alone loads nothing.
            if (signal.InternetStatus == InternetReachability.Internet && _isInitialized && !IsRewardAdAvailable()) LoadAd();
        });
        SetManagerReady();
        yield break;
    }
}
