using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Live.Season.Popup;

/// <param name="logActionId">Who leads there; the log notes it.</param>
public sealed class GoldPassOfferPopupData(int logActionId) : PopupData(nameof(GoldPassOfferPopup))
{
    public int LogActionId => logActionId;
}

/// <summary>What the pass of the season brings, and what it costs. It closes once the player has it.</summary>
public sealed class GoldPassOfferPopup : GamePopup<GoldPassOfferPopupData>
{
    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassOfferManager _offerManager = null!;
    [Inject] private readonly GoldPassThemeApplier _themeApplier = null!;
    [Inject] private readonly PremiumRewards _premiumRewards = null!;
    [Inject] private readonly Checkout _checkout = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly SeasonBuffs _buffs = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public VelButton BuyButton { get; set; } = null!; // all of these are set by the template
    public Image Background { get; set; } = null!;
    public Image DecorationImage { get; set; } = null!;
    public Image CharacterImage { get; set; } = null!;
    public RectTransform PremiumRewardsRoot { get; set; } = null!;

    /// <summary>Side by side: the pictures of all winds, then what they do.</summary>
    public Row Buffs { get; set; } = null!;
    public Label BuffText { get; set; } = null!;
    public ClockParts TimerText { get; set; } = null!;

    /// <summary>Near the end of the season: how many gifts there are at once, and how far the player has come.</summary>
    public LocalizedLabelUI LateRemark { get; set; } = null!;

    /// <summary>What somebody says beside it. They know only gems, and say nothing of another price.</summary>
    public LocalizedLabelUI Remark { get; set; } = null!;

    /// <summary>Below the decoration.</summary>
    public Label FreeText { get; set; } = null!;

    /// <summary>Only for a pass that costs less than usual.</summary>
    public SceneObject DiscountedBuyArea { get; set; } = null!;
    public Label DiscountedEffectText { get; set; } = null!;
    public Label DiscountRateText { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        if (_goldPassManager.CurrentGoldPassEventData is not { } season || _goldPassManager.GetPassOnSale() is not { } package)
        {
            LogManager.sendLogErrorEvent(
                "No active goldpass event but offer popup is opened.", LogPriority.HIGH, "GoldPassEventOfferPopup", "Start");
            CloseIfOpen();
            return;
        }

        if (Data.LogActionId > 0) _goldPassManager.LogAction(Data.LogActionId);
        ShowContents(season);
        ShowPrice(package);
        ShowWhatIsLeft(season, package);
        BuyButton.Clicked.Add(() => _checkout.Buy(package, BlockButtons, OpenBank, () => !IsClosing));
        Listen<PaymentSuccessSignal>(signal => CloseAfter(signal.Package, package));
        Listen<PaymentFailSignal>(signal => CloseAfter(signal.Package, package));
        Listen<GoldPassEventTicketActivatedSignal>(CloseIfOpen); // it may come in a letter
        TimerText.Count(_goldPassManager.GetRemainingTime());

        var theme = _goldPassManager.CurrentGoldPassTheme;
        GoldPassThemeApplier.SetTitle(this.Frame(), theme?.GoldPassOfferPopupThemeInfo.TitleTranslationKey);
        _themeApplier.SetGuest(CharacterImage, theme?.GoldPassOfferPopupThemeInfo.Character ?? "");
        GoldPassThemeApplier.SetScene(Background, theme?.GoldPassPopupThemeInfo.Background);
    }

    /// <summary>Gems may be bought meanwhile, to pay for the pass. What fails may not know what was bought.</summary>
    private void CloseAfter(Package? bought, Package pass)
    {
        if (bought == null || bought.AppReferenceId == pass.AppReferenceId) CloseIfOpen();
    }

    private void ShowContents(GoldPassEventData season)
    {
        foreach (var reward in _premiumRewards.GetOrderedPremiumRewards(season))
            SeasonTemplates.GoldPassOfferRewardUIElement.Create(PremiumRewardsRoot).Init(reward);
        var decoration = season.AllRewards.Keys.FirstOrDefault(reward => reward.Type == ExchangeType.DecorationItem);
        DecorationImage.Object.SetActive(decoration != null);
        if (decoration != null) _inventoryInfoProvider.SetIcon(DecorationImage, decoration);
        var step = season.Stages.Find(stage => stage.FreeRewards.Exists(reward => reward.Type == ExchangeType.DecorationItem))?.Order;
        FreeText.Transform.Parent!.Object.SetActive(step != null);
        FreeText.Text =
            _localizationManager.GetLocalizedString("season.offer.free", "step", string.Create(CultureInfo.InvariantCulture, $"{step}"));
        ShowBuffs(season.AllBuffs);
    }

    private void ShowBuffs(IReadOnlyList<BuffInfo> buffs)
    {
        Buffs.Transform.Parent!.Object.SetActive(buffs.Count > 0);
        foreach (var buff in buffs) _buffManager.SetThumbnailSprite(SeasonTemplates.OfferedBuff.Create(Buffs.Transform), buff);
        BuffText.Transform.MoveToFront();
        BuffText.Text = string.Join(" · ", buffs.Select(buff => Describe(buff, isAlone: buffs.Count == 1)));
    }

    /// <summary>Alone it has room to say that it blows all season, if somebody has written that.</summary>
    private string Describe(BuffInfo buff, bool isAlone) =>
        (isAlone ? _localizationManager.FindLocalizedString(BuffName.InfoTextOf(buff.BuffName) + ".season") : null)
            ?? _buffs.Describe(buff);

    private void ShowPrice(Package package)
    {
        _checkout.ShowPrice(BuyButton, package);
        DiscountedBuyArea.SetActive(package.Attributes.Discount > 0);
        if (package.Attributes.Discount <= 0) return;
        DiscountedEffectText.Text = _offerManager.GetBasePackage()?.GetLocalizedPriceString(_localizationManager) ?? "";
        DiscountRateText.Text = package.GetDiscountText(_localizationManager);
    }

    /// <summary>The gifts come with the steps: whoever buys late should know what they get, and whether it is worth it.</summary>
    private void ShowWhatIsLeft(GoldPassEventData season, Package package)
    {
        var bargain = _offerManager.GetBargain()!;
        if (_offerManager.FindPriceInGems(package) is not { } gems) Remark.Transform.Parent!.Object.Destroy();
        else if (!bargain.PaysBack(gems)) Remark.SetLocalizationTextKey("season.offer.remark.late");
        LateRemark.Object.SetActive(_goldPassManager.IsEndingSoon);
        LateRemark.SetLocalizationTextKey(
            "season.offer.late", "gifts", bargain.GiftsAtOnce.ToString(CultureInfo.InvariantCulture),
            "step", Math.Max(0, _goldPassManager.GetStage()).ToString(CultureInfo.InvariantCulture),
            "steps", season.LastStage.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The log knows one source for all that the season asks gems for.</summary>
    private void OpenBank(ExchangeData price) => _bankPopupOpener.Open(BankPopupShowSource.GoldPassSkipTier, price.SubType);

    /// <summary>For good: it closes when the payment has ended.</summary>
    private void BlockButtons() => BuyButton.Interactable = this.Frame().CloseButton.Interactable = false;
}
