/*
 * Shows the rewards a furnace has yielded and lets the player trade the main one for a larger one
 * by watching a film. OnStart looks up the prize, builds an element per earned reward, sizes the
 * row, sets up the ad button and starts the entrance, in that order. The Interactable flag of
 * ButtonGroup holds back claiming until the buttons have faded in. If the film is taken,
 * TakeLarger breaks the main promise, commits the larger amount, puts it into the same element and
 * hides the popup.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>
/// What a furnace gave: the catch, and what is in it. It is booked already, so that nothing is lost if the game ends here.
/// </summary>
public sealed class FurnaceRewardPopup : RewardWindow<FurnaceRewardPopupData>
{
    private const float JumpSeconds = 0.6f;
    /// <summary>
    /// The buttons wait 0.5 s and fade in for 0.5 s, so they answer after one second, when the 0.6
    /// s jump is over.
    /// </summary>
    private const float SecondsUntilButtons = 0.5f;
    private const float ButtonFadeSeconds = 0.5f;

    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly DynamicSpriteProvider _spriteProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;

    private readonly List<RewardUIElement> _rewardElements = [];
    private FurnacePrizeInfo _prizeInfo = null!; // set by OnStart
    /// <summary>
    /// Stays null when no earned reward is of type Score; RefreshAdButton then adds no click
    /// handler, so TakeLarger, which relies on it, isn't reached.
    /// </summary>
    private RewardUIElement? _mainReward;

    public Image PrizeImage { get; set; } = null!; // these are set by the template
    public Label TitleText { get; set; } = null!;
    public RectTransform RewardsArea { get; set; } = null!;
    public CanvasGroup ButtonGroup { get; set; } = null!;

    /// <summary>A film brings more of the main reward. Only there if this furnace has one, and it can be watched now.</summary>
    public VelButton AdButton { get; set; } = null!;

    protected override bool CanClaim => ButtonGroup.Interactable;

    public override void OnOutsideClick() { }
    public override void OnEscapePressed() { }

    public override void PlayShowAnimation(Action<float> startCallback, Action endCallback, string animationName)
    {
        PlayPopupOpenSound();
        startCallback(0);
        endCallback();
    }

    protected override void OnStart()
    {
        base.OnStart();
        _prizeInfo = _furnaceManager.GetFurnacePrizeInfo(Data.PrizeType);
        var name = _localizationManager.GetLocalizedString(_prizeInfo.TranslationKey);
        TitleText.Text = _localizationManager.GetLocalizedString("furnace.caught", "prize", name);
        _spriteProvider.GetSprite(DynamicSpriteBundleNames.FURNACE_PRIZE_IMAGES_BUNDLENAME, Data.PrizeType, sprite =>
        {
            // The sprite may arrive after the popup is gone, so the image is checked first.
            if (PrizeImage.IsAlive()) PrizeImage.Sprite = sprite;
        });

        var mainPromise = Data.EarnedRewards.FirstOrDefault(reward => reward.ExchangeData.Type == ExchangeType.Score);
        foreach (var reward in Data.EarnedRewards)
        {
            var element = RewardTemplates.Element.Create(RewardsArea);
            element.Init(reward);
            _rewardElements.Add(element);
            if (reward == mainPromise) _mainReward = element;
        }

        EnlargeRewards(_furnaceManager.GetFurnaceBuildingInfo(Data.FurnaceType).RewardSize);
        RefreshAdButton(mainPromise);
        Celebrate();
    }

    protected override void Claim()
    {
        foreach (var element in _rewardElements) element.CreateRewardTween();
    }

    /// <summary>They grow downwards, away from the ribbon, and the buttons make room.</summary>
    private void EnlargeRewards(float size)
    {
        // With a size of 1.5, growth is half a card height: the row moves down by a quarter and
        // the buttons by the half. A size of 1 moves nothing. Both moves are relative, so a second
        // call would shift them again.
        var growth = new Vector2(0, (size - 1) * RewardTemplates.CardHeight);
        RewardsArea.LocalScale = new(size);
        RewardsArea.AnchoredPosition -= growth / 2;
        ButtonGroup.Rect().AnchoredPosition -= growth;
    }

    private void RefreshAdButton(PromisedReward? promise)
    {
        var main = promise?.ExchangeData;
        // Without a main reward nothing matches, so extra is null too; past the null check below,
        // main and promise are therefore set.
        var extra = _rewardedAdInfoManager.GetRewardedAdInfo(AdKeys.FURNACE_POPUP_AD)?.AdRewards
            .Find(reward => reward.Type == main?.Type && reward.SubType == main.SubType);
        var hasFilm = _furnaceManager.GetFurnaceBuildingInfo(Data.FurnaceType).HasFilm;
        AdButton.Object.SetActive(hasFilm && extra != null && _adActivationManager.IsAdActivateable(AdKeys.FURNACE_POPUP_AD));
        if (extra == null) return;
        // A main reward of 10 with 5 from the ad makes 15: the whole sum, since the 10 is
        // withdrawn before this is committed.
        var larger = new ExchangeData(main!.Type, main.SubType, main.Value + extra.Value);
        AdButton.Clicked.Add(() =>
            _adActivationManager.ShowAdConfirmationPopUp(AdKeys.FURNACE_POPUP_AD, () => TakeLarger(promise!, larger)));
    }

    /// <summary>It takes the place of what was booked already, and the other rewards stay as they are.</summary>
    private void TakeLarger(PromisedReward main, ExchangeData larger)
    {
        // Break comes before Commit, so that the old amount and the larger one don't both count.
        // If it fails, or the popup is closing already, nothing changes.
        if (IsClosing || !main.Break()) return;
        _mainReward!.Init(_exchangeManagerWrapper.Commit(larger, LogConstants.WATCH_REWARD, _prizeInfo.Id));
        _adActivationManager.InitCustomTimeRegister(AdKeys.FURNACE_POPUP_AD);
        PopupManager.Hide(this);
    }

    /// <summary>The catch jumps in from below and turns once.</summary>
    private void Celebrate()
    {
        // The resting place is read before the image is moved down by 900, since the jump has to
        // end there.
        var catchPlace = PrizeImage.RectTransform.AnchoredPosition;
        PrizeImage.RectTransform.AnchoredPosition = catchPlace - new Vector2(0, 900);
        PrizeImage.RectTransform.AnchorTo(catchPlace, JumpSeconds).Eased(Ease.OutBack);
        Tween.Value(0f, 360f, JumpSeconds, angle => PrizeImage.Transform.LocalEulerAngles = new(0, 0, angle)).Eased(Ease.OutSine)
            .On(PrizeImage);
        Confetti.Play();
        (ButtonGroup.Alpha, ButtonGroup.Interactable) = (0, false);
        Tween.Sequence().Hold(SecondsUntilButtons).Append(ButtonGroup.FadeTo(1, ButtonFadeSeconds)).On(this)
            .OnComplete(() => ButtonGroup.Interactable = true);
    }
}
