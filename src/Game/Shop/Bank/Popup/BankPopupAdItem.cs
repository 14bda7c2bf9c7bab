/*
 * Offers energy for a film and keeps looking whether one is ready. Init ties the reward to the
 * watch button; after that OnUpdate calls Refresh about once a second, which switches between the
 * two buttons and, while there is no film, has ShowWhyNot renew the label and the tooltip.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>Energy for a film. Without a film the button is grey and says when there will be one, if anybody knows.</summary>
public sealed class BankPopupAdItem : Component
{
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private double _nextLook;

    public Label AmountText { get; set; } = null!; // all of these are set by the template
    public VelButton NotReadyButton { get; set; } = null!;
    public RewardedAdButton WatchButton { get; set; } = null!;

    private float SecondsLeft => _adActivationManager.GetSecondsToNextFilm(AdKeys.ENERGY_BUY_POPUP_AD);

    public void Init(RewardedAdInfo info, BankPopup bankPopup)
    {
        AmountText.Text = info.DescribeAmount();
        WatchButton.Init(AdKeys.ENERGY_BUY_POPUP_AD, () =>
        {
            _flyingRewards.Give(info.AdRewards, WatchButton.Transform.Position, LogConstants.WATCH_REWARD);
            bankPopup.RequestHide();
            _adActivationManager.InitCustomTimeRegister(AdKeys.ENERGY_BUY_POPUP_AD);
        });
        Refresh();
    }

    /// <summary>The wait grows shorter while the player looks at it, and a film may be found meanwhile.</summary>
    protected override void OnUpdate()
    {
        // Unscaled time goes on even when the game's time is slowed or stopped. Refresh sets the
        // next look one second ahead, which spares the work in the frames between.
        if (Time.UnscaledNow >= _nextLook) Refresh();
    }

    private void Refresh()
    {
        _nextLook = Time.UnscaledNow + 1;
        var isReady = _adActivationManager.IsAdActivateable(AdKeys.ENERGY_BUY_POPUP_AD);
        if (!isReady) WatchButton.DeactivateButton();
        else if (!WatchButton.Object.ActiveSelf) WatchButton.EnableButton(); // it may have shrunk away
        NotReadyButton.Object.SetActive(!isReady);
        if (!isReady) ShowWhyNot();
    }

    private void ShowWhyNot()
    {
        var label = NotReadyButton.Face().Label;
        label.Text = _localizationManager.GetLocalizedString("label.later");
        // Zero or less means that no wait is known: the label stays at the general text, and the
        // tooltip only says that there is no film.
        if (SecondsLeft > 0)
        {
            // Rounded up, so that a wait of 0.4 seconds still reads as 1 and not as nothing.
            label.Text = new DurationText(TimeFormat.Short, 1, TimeSpanKey.Hour)
                .Write(TimeSpan.FromSeconds(MathF.Ceiling(SecondsLeft)), _localizationManager);
            // Replaced, not added: this runs again with each look, and the handlers would pile up.
            // The tooltip reads the wait at the click, so it may be newer than the label.
            NotReadyButton.Clicked.Replace(() => _tooltip.AnimateShow(
                "rewarded_ads_next", ["time", LocalizedTimeHelper.DescribeWait(SecondsLeft, _localizationManager)]));
        }
        else NotReadyButton.Clicked.Replace(() => _tooltip.AnimateShow(AdKeys.NotAvailable));
    }
}
