using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>Energy for a film. Without a film the button is grey and says why.</summary>
public sealed class BankPopupAdItem : Component
{
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public Label AmountText { get; set; } = null!; // all of these are set by the template
    public Button NotReadyButton { get; set; } = null!;
    public RewardedAdButton WatchButton { get; set; } = null!;

    public void Init(RewardedAdInfo info, BankPopup bankPopup)
    {
        AmountText.Text = string.Create(CultureInfo.InvariantCulture, $"+{info.AdRewards.FirstOrDefault()?.Value}");
        var isReady = _adActivationManager.IsAdActivateable(AdKeys.EnergyShop);
        WatchButton.Object.SetActive(isReady);
        NotReadyButton.Object.SetActive(!isReady);
        NotReadyButton.Clicked.Add(TellWhy);
        WatchButton.Init(AdKeys.EnergyShop, () =>
        {
            _flyingRewards.Give(info.AdRewards, WatchButton.Transform.Position, LogConstants.WATCH_REWARD);
            if (bankPopup.IsAlive() && !bankPopup.IsClosing) _popupManager.Hide(bankPopup);
            _adActivationManager.InitCustomTimeRegister(AdKeys.EnergyShop);
        });
    }

    private void TellWhy()
    {
        if (!_adActivationManager.CheckMemoryLimit()) _tooltip.AnimateShow("rewarded_ads_device_low_memory");
        else if (_adActivationManager.GetSecondsToNextFilm(AdKeys.EnergyShop) is > 0 and var seconds)
        {
            var time = new DurationText(TimeFormat.Stopwatch, 3, TimeSpanKey.Hour).Write(TimeSpan.FromSeconds(MathF.Ceiling(seconds)), _localizationManager);
            _tooltip.AnimateShow("rewarded_ads_next", ["time", time]);
        }
        else _tooltip.AnimateShow("rewarded_ads_not_available");
    }
}
