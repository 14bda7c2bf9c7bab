/*
 * Runs a reward window in three steps. OnStart fills it while the texts and rewards are scaled to
 * zero and the button is hidden, then sends the chest off. When the flight ends, OpenChest reveals
 * everything and sets the flag that permits claiming. Claim then lets each reward element start
 * its own flight and calls the callback from the data. A signal marks the start, the moment the
 * button appears, and the destruction of the window.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Storage.Popup;

namespace BrindleCove.Game.Economy.Rewards.Popup;

/// <summary>
/// A chest flies in from where it was earned, opens and shows what is in it. Without rewards it brings news of more room.
/// However it closes, the rewards fly to their counters and are paid there.
/// </summary>
public sealed class AnimatedRewardPopup : RewardWindow<AnimatedRewardPopupData>
{
    private const float FlySeconds = 0.7f;
    private const float GrowSeconds = 0.3f;

    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// One element for each combined reward. ShowRewards fills it, and OpenChest and Claim go
    /// through it later.
    /// </summary>
    private readonly List<RewardUIElement> _rewardItems = [];
    private bool _isOpen;

    public LocalizedLabelUI TitleText { get; set; } = null!; // all of these are set by the template
    public Label ChestText { get; set; } = null!;
    public LocalizedLabelUI EndIdleText { get; set; } = null!;
    public RectTransform RewardPopupItemRoot { get; set; } = null!;
    public RectTransform ChestEndTransform { get; set; } = null!;
    public Image Chest { get; set; } = null!;
    public Template<RewardUIElement> RewardUIElementTemplate { get; set; } = null!;

    /// <summary>The window brings news and no rewards.</summary>
    public bool IsEmptyReward() => Data.Promises.Count == 0;

    /// <summary>
    /// False during the chest's flight; only OpenChest turns it true.
    /// </summary>
    protected override bool CanClaim => _isOpen;

    protected override void OnStart()
    {
        base.OnStart();
        if (Data.OpenLogConstant is { } action) LogManager.LogAction(action, 0);
        TitleText.SetLocalizationTextKey(Data.TranslationKey);
        ChestText.Text = Data.ChestText ?? "";
        ChestText.Object.SetActive(ChestText.Text != "");
        EndIdleText.Object.SetActive(IsEmptyReward());
        EndIdleText.SetLocalizationTextKey(
            Data.NewCapacity == null ? "" : InventoryUpgradeTemplates.NewsText,
            "capacity", Data.NewCapacity?.ToString(CultureInfo.InvariantCulture) ?? "");
        RewardPopupItemRoot.Object.SetActive(!IsEmptyReward());
        ClaimButton.Object.SetActive(false);
        // Only a window without rewards changes the button's text; otherwise it keeps what the
        // template gave it.
        if (IsEmptyReward()) ClaimButton.Face().Label.Object.Get<LocalizedLabelUI>()?.SetLocalizationTextKey("ui.popup.upgrade.great");
        ShowRewards();
        // Scaled to zero and not deactivated, so OpenChest can grow both without deciding again
        // which of them is active.
        foreach (var text in Texts) text.LocalScale = Vector3.Zero; // the chest flies over their place
        FlyIn();
        // Listeners hear this while the chest is still flying. The button comes later, with its
        // own signal.
        _signalBus.Fire(new AnimatedRewardPopupOpenedSignal(this));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _signalBus.Fire<AnimatedRewardPopupClosedSignal>();
    }

    protected override void Claim()
    {
        // With no rewards the loop does nothing, but the callback still runs.
        foreach (var item in _rewardItems) item.CreateRewardTween();
        Data.OnRewardsClaimed?.Invoke();
    }

    private IEnumerable<Transform> Texts => [ChestText.Transform, EndIdleText.Transform];

    private void ShowRewards()
    {
        foreach (var reward in Data.GetCombinedRewards())
        {
            var item = RewardUIElementTemplate.Create(RewardPopupItemRoot);
            // The element shows the total of its combined reward and also receives the list of
            // entries that belong to it.
            item.Init(new ExchangeData(reward.TypeTuple.Type, reward.TypeTuple.SubType, reward.TotalValue), reward.SubmitDataList);
            item.Transform.LocalScale = Vector3.Zero; // until the chest opens
            _rewardItems.Add(item);
        }
    }

    private void FlyIn()
    {
        Chest.Sprite = Data.ChestSprite;
        if (Data.ChestWidthHeight != default) Chest.RectTransform.SetSize(Data.ChestWidthHeight);
        Chest.Transform.Position = new(Data.ChestAnimStartPos, 0);
        var size = ChestEndTransform.Rect.Size;
        Tween.Value(0f, 1f, FlySeconds, share =>
        {
            // Its place is known only when the window has been laid out.
            var start = new Vector3(Data.ChestAnimStartPos, 0);
            // An arc that is 0 at both ends and highest halfway: on a screen 1000 high, share 0.5
            // lifts the chest by 120. So it still lands exactly on its end place.
            var rise = new Vector3(0, MathF.Sin(share * MathF.PI) * Screen.Size.Y * 0.12f, 0);
            Chest.Transform.Position = Vector3.Lerp(start, ChestEndTransform.Position, share) + rise;
        }).Eased(Ease.InOutSine).On(this).OnComplete(OpenChest);
        // Takes as long as the flight, so the chest reaches its final size as it lands.
        Chest.RectTransform.SizeTo(size, FlySeconds);
    }

    private void OpenChest()
    {
        _isOpen = true;
        // Only this sprite is swapped for an open one; any other chest picture stays as it is.
        if (Data.ChestSprite == Pictures.Ui("reward-chest-closed")) Chest.Sprite = Pictures.Ui("reward-chest-open");
        Chest.Transform.Punch(new(0.25f, 0.25f, 0), 0.5f, 6);
        Confetti.Play();
        foreach (var text in Texts) text.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack);
        // Each starts 0.1 seconds after the one before: the third waits 0.2 and is full size at
        // 0.5. The button doesn't wait for them.
        for (var i = 0; i < _rewardItems.Count; i++)
            _rewardItems[i].Transform.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack).After(0.1f * i);

        ClaimButton.Object.SetActive(true);
        ClaimButton.Transform.LocalScale = new(0.1f);
        ClaimButton.Transform.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack);
        _signalBus.Fire<AnimatedRewardClaimButtonActiveSignal>();
    }
}

/// <summary>The chest is on its way.</summary>
public sealed record AnimatedRewardPopupOpenedSignal(AnimatedRewardPopup Popup);

/// <summary>The rewards can be taken.</summary>
public sealed record AnimatedRewardClaimButtonActiveSignal;
public sealed record AnimatedRewardPopupClosedSignal;
