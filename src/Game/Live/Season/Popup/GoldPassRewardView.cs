using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Balloon;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>One gift of a step: for everybody, or of the pass. What can be taken has a green button.</summary>
public sealed class GoldPassRewardView : Component
{
    private const float Pale = 0.5f;
    private const float Lifted = 38;

    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassGifts _gifts = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly InfoBalloonManager _infoBalloonManager = null!;

    private Stage _stage = null!; // both are set by SetData
    private RewardData _gift = null!;
    private SceneObject? _claimButton;

    public bool IsGoldPassReward { get; set; } // all of these are set by the template
    public Image Ground { get; set; } = null!;
    public VelButton Button { get; set; } = null!;
    public AmountParts Gift { get; set; } = null!;
    public Image ClaimedTickIcon { get; set; } = null!;
    public Image LockIcon { get; set; } = null!;

    /// <summary>Told when a gift is touched that can't be taken yet. One of several things alone lists them itself.</summary>
    public Action<GoldPassRewardView, Stage>? OnRewardItemClicked { get; set; }

    /// <summary>Told when the gift was taken.</summary>
    public Action? Taken { get; set; }

    public void SetData(Stage stage)
    {
        (_stage, _gift) = (stage, stage.GetGift(IsGoldPassReward));
        Gift.Text.Text = "";
        if (_gift.RewardsCount > 1) ShowChest();
        else if (_gift.ExchangeRewards is [var reward]) Show(reward);
        else if (_gift.BuffRewards is [var buff]) _buffManager.SetThumbnailSprite(Gift.Icon, buff);
        else OnNoReward();
        UpdateUIElements();
    }

    public void UpdateUIElements()
    {
        var (state, isEmpty) = (_gifts.GetRewardState(_stage, IsGoldPassReward), _gift.RewardsCount == 0);
        var isReady = state == GoldPassEventRewardState.Unlocked && !isEmpty;
        var isTaken = state == GoldPassEventRewardState.Claimed || (isEmpty && state == GoldPassEventRewardState.Unlocked);
        Ground.Sprite = Pictures.Ui(isReady ? "card-chosen" : isTaken ? "inset" : IsGoldPassReward ? "shop-card" : "card");
        Ground.BorderScale = isReady || isTaken || !IsGoldPassReward ? 1 : 0.8f;
        ActivateClaimButton(isReady);
        ClaimedTickIcon.Object.SetActive(isTaken);
        LockIcon.Object.SetActive(IsGoldPassReward && !isTaken && !isReady && !_goldPassManager.IsGoldPassActivated);
        Gift.Icon.Color = Color.White.WithAlpha(isTaken ? Pale : 1);
        Gift.Text.Object.SetActive(!isTaken);
        Gift.Root.AnchoredPosition = new(0, IsGoldPassReward || isReady || isTaken ? Lifted : 6);
    }

    /// <summary>The gift flies to its counter. False: it can't be taken.</summary>
    public bool TryTake()
    {
        if (!_gifts.TryClaimGift(_stage, IsGoldPassReward, Gift.Icon.Transform.Position)) return false;
        UpdateUIElements();
        Taken?.Invoke();
        return true;
    }

    protected override void OnStart() => Button.Clicked.Add(new SecondClick().LeftOutOf(OnClicked));

    /// <summary>Most gifts are far from being ready, and the window shall open at once: the button is made when it is needed.</summary>
    private void ActivateClaimButton(bool isReady)
    {
        if (isReady) _claimButton ??= MakeClaimButton();
        _claimButton?.SetActive(isReady);
    }

    private SceneObject MakeClaimButton()
    {
        var button = SeasonTemplates.TakeButton.Create(Ground.Transform);
        button.Clicked.Add(() => TryTake());
        return button.Transform.Parent!.Object;
    }

    private void OnClicked()
    {
        if (TryTake()) return;
        if (_gift.RewardsCount == 0) _goldPassManager.ShowOffer(0);
        else if (_gift is { ExchangeRewards.Count: > 1, BuffRewards.Count: 0 })
            _infoBalloonManager.OnClick(this.Rect(), _gift.ExchangeRewards);
        else if (!ClaimedTickIcon.Object.ActiveSelf) OnRewardItemClicked?.Invoke(this, _stage);
    }

    private void Show(ExchangeData reward)
    {
        _inventoryInfoProvider.SetIcon(Gift.Icon, reward);
        if (reward.Type != ExchangeType.DecorationItem) Gift.Text.Text = _tweenManager.GetTweenAmountText(reward);
    }

    /// <summary>A step without a gift of the pass shows the pass itself, and leads to its offer.</summary>
    private void OnNoReward() => Gift.Icon.Sprite = Pictures.Icon("crown");

    private void ShowChest()
    {
        var name = IsGoldPassReward ? _stage.GoldPassThumbnailName : _stage.FreeThumbnailName;
        if (name == "") Gift.Icon.Sprite = Pictures.Icon("gift-chest");
        else _thumbnailProvider.CacheAndSetSprite(Gift.Icon, DynamicSpriteBundleNames.GOLDPASS_THUMBNAILS_BUNDLENAME, name);
    }
}
