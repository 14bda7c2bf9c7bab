using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy.Rewards.Popup;

/// <summary>
/// A chest flies in from where it was earned, opens and shows what is in it. Without rewards it brings news of more room.
/// However it closes, the rewards fly to their counters and are paid there.
/// </summary>
public sealed class AnimatedRewardPopup : BrcBasePopup
{
    private const string HudLock = nameof(AnimatedRewardPopup);
    private const float FlySeconds = 0.7f;
    private const float GrowSeconds = 0.3f;

    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly List<(RewardUIElement Item, CombinedExchangeData Reward)> _rewardItems = [];
    private AnimatedRewardPopupData? _popupData;
    private bool _isOpen;
    private bool _isClaimed;

    public LocalizedLabelUI TitleText { get; set; } = null!; // all of these are set by the template
    public Label ChestText { get; set; } = null!;
    public LocalizedLabelUI EndIdleText { get; set; } = null!;
    public RectTransform RewardPopupItemRoot { get; set; } = null!;
    public RectTransform ChestEndTransform { get; set; } = null!;
    public Image Chest { get; set; } = null!;
    public Template<RewardUIElement> RewardUIElementTemplate { get; set; } = null!;
    public VelButton ClaimButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    /// <summary>It only brings news.</summary>
    public bool IsEmptyReward() => _popupData?.RewardsRaw == null;

    public override void OnOutsideClick() => OnClaimButtonClick();
    public override void OnEscapePressed() => OnClaimButtonClick();

    public override void OnClose()
    {
        base.OnClose();
        _hudController.RemoveHideLockFromAll(HudLock);
        Claim();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        _popupData = Data as AnimatedRewardPopupData;
        if (_popupData == null)
        {
            PopupManager.Hide(this);
            return;
        }

        _hudController.AddHideLockToAll(HudLock);
        if (_popupData.OpenLogConstant is { } action) LogManager.LogAction(action, 0);
        TitleText.SetLocalizationTextKey(_popupData.TranslationKey);
        ChestText.Text = _popupData.ChestText ?? "";
        ChestText.Object.SetActive(ChestText.Text != "");
        EndIdleText.Object.SetActive(IsEmptyReward());
        EndIdleText.SetLocalizationTextKey(
            _popupData.NewCapacity == null ? "" : "inventory.upgradereward.popup.info",
            "capacity", _popupData.NewCapacity?.ToString(CultureInfo.InvariantCulture) ?? "");
        RewardPopupItemRoot.Object.SetActive(!IsEmptyReward());
        ClaimButton.Clicked.Add(OnClaimButtonClick);
        ClaimButton.Object.SetActive(false);
        if (IsEmptyReward()) ClaimButton.Face().Label.Object.Get<LocalizedLabelUI>()?.SetLocalizationTextKey("ui.popup.upgrade.great");
        ShowRewards(_popupData);
        FlyIn(_popupData);
        _signalBus.Fire(new AnimatedRewardPopupOpenedSignal(this));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _signalBus.Fire<AnimatedRewardPopupClosedSignal>();
    }

    private void OnClaimButtonClick()
    {
        if (_isOpen && !_isClaimed) PopupManager.Hide(this);
    }

    private void ShowRewards(AnimatedRewardPopupData data)
    {
        foreach (var reward in data.GetCombinedRewards())
        {
            var item = RewardUIElementTemplate.Create(RewardPopupItemRoot);
            item.Init(new ExchangeData(reward.TypeTuple.Type, reward.TypeTuple.SubType, reward.TotalValue));
            item.Transform.LocalScale = Vector3.Zero; // until the chest opens
            _rewardItems.Add((item, reward));
        }
    }

    private void FlyIn(AnimatedRewardPopupData data)
    {
        Chest.Sprite = data.ChestSprite;
        if (data.ChestWidthHeight != default) Chest.RectTransform.SetSize(data.ChestWidthHeight);
        Chest.Transform.Position = new(data.ChestAnimStartPos, 0);
        var size = ChestEndTransform.Rect.Size;
        Tween.Value(0f, 1f, FlySeconds, share =>
        {
            // Its place is known only when the window has been laid out.
            var start = new Vector3(data.ChestAnimStartPos, 0);
            var rise = new Vector3(0, MathF.Sin(share * MathF.PI) * Screen.Size.Y * 0.12f, 0);
            Chest.Transform.Position = Vector3.Lerp(start, ChestEndTransform.Position, share) + rise;
        }).Eased(Ease.InOutSine).On(this).OnComplete(OpenChest);
        Chest.RectTransform.SizeTo(size, FlySeconds);
    }

    private void OpenChest()
    {
        _isOpen = true;
        Chest.Transform.Punch(new(0.25f, 0.25f, 0), 0.5f, 6);
        Confetti.Play();
        for (var i = 0; i < _rewardItems.Count; i++)
            _rewardItems[i].Item.Transform.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack).After(0.1f * i);

        ClaimButton.Object.SetActive(true);
        ClaimButton.Transform.LocalScale = new(0.1f);
        ClaimButton.Transform.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack);
        _signalBus.Fire<AnimatedRewardClaimButtonActiveSignal>();
    }

    private void Claim()
    {
        if (_popupData == null || _isClaimed) return;
        _isClaimed = true;
        foreach (var (item, reward) in _rewardItems) item.CreateRewardTween(reward.SubmitDataList, _popupData.SkipSubmit);
        _popupData.OnRewardsClaimed?.Invoke();
    }
}

/// <summary>The chest is on its way.</summary>
public sealed record AnimatedRewardPopupOpenedSignal(AnimatedRewardPopup Popup);

/// <summary>The rewards can be taken.</summary>
public sealed record AnimatedRewardClaimButtonActiveSignal;
public sealed record AnimatedRewardPopupClosedSignal;
