/*
 * Triggers rewarded ads at their places, and shows and resets what decides whether they are
 * offered. The ad buttons mostly fire a CheatAdsSignal with the place, and ApplyCheat fires the
 * same signal with a typed channel. The info lines are read while Prepare runs, so changes that
 * should show in them go through ThenShow. Consent and test ads have their own buttons, which
 * leave the lines as they are.
 */
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Consent;

namespace BrindleCove.Tools.Cheats.Entries.Shop;

/// <summary>Films that pay: when they are offered, and how often.</summary>
public sealed class CheatAds : BaseCheat
{
    private const string Channel = "Channel";

    /// <summary>What has a limit for the day: all films together, and those of each place.</summary>
    private static readonly string[] Limited = [AdKeys.AD_DAILY_LIMIT, .. AdKeys.Places];

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly RewardedAdHudManager _rewardedAdHudManager = null!;
    [Inject] private readonly AdActivationManager _adActivationManager = null!;
    [Inject] private readonly AdConsentFlow _consentFlow = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    public CheatAds() => this.MarkAsStarred();

    public override string Icon => "video";

    public override void Prepare()
    {
        this.SetStringArgument(Channel, "");
        AddShow(AdKeys.ENERGY_BUY_POPUP_AD);
        this.SetButtonArgument(AdKeys.HUD_ENERGY_AD, () => _rewardedAdHudManager.CheatActivateHud());
        AddShow(AdKeys.SLOT_SHOP_POPUP_AD);
        AddShow(AdKeys.CHEST_AD);
        this.SetButtonArgument("Force Enable Ads!", () => ThenShow(_adActivationManager.SetCheatAds));
        this.SetInfo("Ad Enabled", _adActivationManager.EnableAdService);
        this.SetInfo("Ad Loaded", _adActivationManager.IsAdLoaded());
        this.SetInfo("Memory Check", _adActivationManager.CheckMemoryLimit());
        this.SetInfo("IsLowEndDevice", _adActivationManager.IsLowEndDevice());
        this.SetInfo("Remote Config", _adActivationManager.IsAdsAvailableInRemoteConfig());
        // Each limited key gets two lines, the result of the check and the amount used. The " B"
        // keeps their keys apart.
        foreach (var key in Limited) this.SetInfo(key + " B", _adActivationManager.CheckDailyLimit(key));
        foreach (var key in Limited) this.SetInfo(key, _adActivationManager.GetDailyUsedLimit(key));
        this.SetButtonArgument("Reset Ad Limits", () => ThenShow(_adActivationManager.ResetAdLimitsCheat));
        this.SetButtonArgument("Reset Consent", _consentFlow.Reset);
        this.SetButtonArgument("Send consent show signal 2 seconds", PretendToAsk);
        this.SetButtonArgument("Toggle Test Ads", ToggleTestAds);
        this.SetInfo("Consent CanRequestAds", _consentFlow.CanRequestAds);
        this.SetInfo("Consent Status", _consentFlow.Status.ToString());
    }

    /// <summary>
    /// A missing text is sent as an empty channel.
    /// </summary>
    public override void ApplyCheat() => _signalBus.Fire(new CheatAdsSignal(this.GetStringArgument(Channel) ?? ""));

    private void AddShow(string place) => this.SetButtonArgument(place, () => _signalBus.Fire(new CheatAdsSignal(place)));

    /// <summary>The lines about limits tell what it has done.</summary>
    private void ThenShow(Action change)
    {
        change();
        // Prepare runs again as a whole, so the lines are read anew, and a typed channel is
        // emptied too.
        this.ReprintView(Prepare);
    }

    private void PretendToAsk()
    {
        // Only the signals are sent, shown now and hidden two seconds later, so listeners can be
        // tried without the consent form itself.
        _signalBus.Fire<AdConsentShownSignal>();
        Tween.Delay(2, () => _signalBus.Fire<AdConsentHiddenSignal>()).Unscaled();
    }

    private void ToggleTestAds()
    {
        // This is the new state, the opposite of the stored one. A stored 1 gives false, writes 0
        // and reports "Test ads active:True"; any other number gives true and writes 1.
        var areIgnored = Preferences.GetInt(AdKeys.IGNORE_TEST_ADS) != 1;
        Preferences.Set(AdKeys.IGNORE_TEST_ADS, areIgnored ? 1 : 0);
        _topTooltip.AnimateShow("Test ads active:" + !areIgnored, 1);
    }
}
