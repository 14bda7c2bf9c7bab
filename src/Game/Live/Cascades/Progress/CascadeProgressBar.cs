using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Track;

namespace BrindleCove.Game.Live.Cascades.Progress;

/// <summary>
/// The player's way on the track that a feature feeds. Finished stages are shown one after the other, and their gifts together in one
/// window. They are booked before, so nothing is lost with the bar. Build it with <c>b.CascadeBar</c>. At the merge table its parts stand
/// apart, so <c>MergeScreenBuilder</c> puts them together itself: whoever gives the bar another part sets it in both places.
/// </summary>
public abstract class CascadeProgressBar : Component
{
    private const float HopSeconds = 0.3f;

    [Inject] protected readonly PopupManager PopupManager = null!;
    [Inject] protected readonly CascadeManager CascadeManager = null!;
    [Inject] protected readonly CascadeInfoManager CascadeInfoManager = null!;
    [Inject] protected readonly InventoryInfoProvider InventoryInfoProvider = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;

    private readonly Queue<CascadeProgressEndedInfo> _endedStages = [];
    private readonly List<PromisedReward> _owedRewards = [];
    private int _previousAmount;
    private bool _isBehind;
    private bool _isPlaying;

    // Set by both builders.
    public GoalBar CascadeSlider { get; set; } = null!;
    public Image CascadeTokenIcon { get; set; } = null!;
    public ClockParts TimerArea { get; set; } = null!;
    public VelButton MilestoneRewardsButton { get; set; } = null!;

    /// <summary>What the stage pays. Hops off when it is earned.</summary>
    public RewardStop Gift { get; set; } = null!;
    public RectTransform FocusedRoot { get; set; } = null!;

    /// <summary>A <see cref="CascadeFeatureConstants">feature</see>.</summary>
    public string FeatureType { get; private set; } = "";

    /// <summary>While it is held it stands still. What has happened meanwhile is shown afterwards.</summary>
    public bool IsHeld
    {
        private get;
        set
        {
            field = value;
            if (!value) CatchUp();
        }
    }

    /// <summary>A stage is finished that the bar hasn't shown yet.</summary>
    public bool OwesGifts => _endedStages.Count > 0;

    /// <summary>Nothing is on its way to it, and the player has taken all gifts.</summary>
    public bool IsAtRest => !IsHeld && !_isPlaying;

    /// <summary>Whether it says how long the track runs.</summary>
    protected virtual bool IsTimerEnabled => false;
    protected virtual float FillDuration => 1;

    /// <summary>How large the token's picture becomes, again and again while the bar fills.</summary>
    protected virtual float IconTweenUpScaleRatio => 1.3f;
    protected virtual float IconTweenUpScaleDuration => 0.15f;
    protected virtual float IconTweenDownScaleDuration => 0.05f;

    /// <summary>The title of the window with the gifts.</summary>
    protected virtual string REWARD_POPUP_TITLE_TRANSLATION => "cascade.reward.popup.title";

    /// <summary>The title of the window with all stages.</summary>
    protected abstract string MilestonesTitle { get; }

    /// <summary>Stands for the gifts of a stage that has several.</summary>
    protected virtual Sprite Chest => Pictures.Icon("gift-chest");

    /// <summary>On the chest from which they come.</summary>
    protected virtual string? ChestText => null;

    private CascadeProgressModel? Model => CascadeManager.GetActiveCascadeProgressModelByFeature(FeatureType);

    public void Init(string featureType)
    {
        FeatureType = featureType;
        TimerArea.Root.Object.SetActive(IsTimerEnabled);
        MilestoneRewardsButton.Clicked.Replace(OnMilestoneRewardButtonClicked);
        Listen<CascadeProgressUpdatedSignal>(signal => RefreshCascade(signal.FeatureType));
        Listen<CascadeMultipleProgressEndedSignal>(FinishCascade);
        Listen<CascadeStatusSignal>(CascadeStatusChanged);
        RefreshCascadeBar(isInitial: true);
    }

    /// <summary>For a window that closes before the bar was done: shows at once what was earned.</summary>
    public void ShowOwedRewards()
    {
        _endedStages.Clear();
        if (_owedRewards.Count > 0) ShowRewardPopup([.. _owedRewards], null);
        _owedRewards.Clear();
    }

    /// <summary>The reason for which the stages of this feature pay.</summary>
    protected int GetCascadeRewardEarnedLogConstant() => CascadeFeatureConstants.GetFeatureLogConstant(FeatureType);

    /// <summary>A stage is finished: from now on nobody shall do what could finish the next one.</summary>
    protected virtual void PreShowRewardPopupAction() { }

    /// <summary>The player's hands are full: a window would tear out of them what they hold.</summary>
    protected virtual bool IsPlayerBusy => false;

    /// <summary>The player has taken the gifts.</summary>
    protected virtual void RewardPopupClaimCallback() { }

    protected virtual void OnMilestoneRewardButtonClicked() => StartRoutine(ShowStages());

    protected virtual void ShowRewardPopup(IReadOnlyList<PromisedReward> rewards, Action? onClaimed)
    {
        var chest = Gift.Peek.IconImage;
        BasePopupData window = rewards.Count == 1
            ? new RewardPopupData
            {
                TranslationKey = REWARD_POPUP_TITLE_TRANSLATION,
                Promises = rewards,
                ComesByItself = true,
                Callback = onClaimed,
            }
            : new AnimatedRewardPopupData
            {
                TranslationKey = REWARD_POPUP_TITLE_TRANSLATION,
                Promises = rewards,
                ChestSprite = Chest,
                ChestText = ChestText,
                ChestAnimStartPos = new(chest.Transform.Position.X, chest.Transform.Position.Y),
                ChestWidthHeight = chest.RectTransform.Rect.Size,
                ComesByItself = true,
                Callback = onClaimed,
            };
        // The player may just look at other gifts, and whoever waits for these would wait for ever.
        var isTaken = PopupManager.GetActivePopup(window.Name) is { IsClosing: false };
        if (!isTaken && PopupManager.Show(window) != null) return;
        _rewardSettler.Settle(rewards);
        onClaimed?.Invoke();
    }

    /// <summary>Their window knows what the bar hasn't told yet, and waits for that. If another one comes first, it stays away.</summary>
    private IEnumerator ShowStages()
    {
        var window = PopupManager.Uppermost;
        while (!IsAtRest)
        {
            do yield return null;
            while (IsPlayerBusy);
            if (PopupManager.Uppermost != window) yield break;
        }

        if (Model != null && !PopupManager.IsOpen<MilestoneRewardsPopup>())
            PopupManager.Show(new MilestoneRewardsPopupData(FeatureType, MilestonesTitle, Chest));
    }

    private void CascadeStatusChanged(CascadeStatusSignal signal) => RefreshCascade(signal.FeatureType);

    private void RefreshCascade(string featureType)
    {
        if (featureType != FeatureType) return;
        _isBehind = true;
        CatchUp();
    }

    private void FinishCascade(CascadeMultipleProgressEndedSignal signal)
    {
        if (signal.CascadeProgressEndedSignals is not [var first, ..] || first.CascadeId != Model?.CascadeId) return;
        foreach (var stage in signal.CascadeProgressEndedSignals)
        {
            _endedStages.Enqueue(stage);
            _owedRewards.AddRange(stage.Gifts);
        }

        _isBehind = true;
        PreShowRewardPopupAction();
        CatchUp();
    }

    private void CatchUp()
    {
        if (IsHeld || _isPlaying || !_isBehind) return;
        _isBehind = false;
        if (_endedStages.Count > 0) StartRoutine(CascadeBarRoutine());
        else RefreshCascadeBar(isInitial: false);
    }

    private IEnumerator CascadeBarRoutine()
    {
        _isPlaying = true;
        while (!IsHeld && _endedStages.TryDequeue(out var stage))
        {
            _signalBus.Fire(new CascadeStageEndTweenSignal(stage.StageId));
            PlayReceiveTween();
            SetCascadeBar(stage.TrackFullValue, stage.TrackFullValue, FillDuration);
            yield return Wait.RealSeconds(FillDuration);
            _soundManager.PlaySoundIfExists("milestoneReach");
            if (_endedStages.Count == 0) yield return ShowRewardsAndWait();
            yield return PlayFloatingRewardTween(stage);
        }

        (_isPlaying, _isBehind) = (false, true);
        CatchUp();
    }

    private IEnumerator ShowRewardsAndWait()
    {
        while (IsPlayerBusy) yield return null;
        var allRewards = _owedRewards.ToList();
        _owedRewards.Clear();
        if (allRewards.Count > 0) yield return new WaitForCallback(done => ShowRewardPopup(allRewards, done));
        RewardPopupClaimCallback();
    }

    /// <summary>The old one hops off, the next one grows in its place.</summary>
    private IEnumerator PlayFloatingRewardTween(CascadeProgressEndedInfo stage)
    {
        var place = Gift.Transform.LocalPosition;
        yield return Gift.Transform.LocalMoveTo(place + new Vector3(0, 70, 0), HopSeconds).Eased(Ease.OutBack).On(Gift);
        yield return Gift.Transform.ScaleTo(0, HopSeconds / 2).Eased(Ease.InBack).On(Gift);
        Gift.Transform.LocalPosition = place;
        var track = CascadeInfoManager.GetCascadeTrackInfo(stage.CascadeId, stage.TrackId);
        if (track?.StageInfos.ElementAtOrDefault(stage.StageId) is { } next)
        {
            SetCascadeBarImmediate(0, next.TargetProgress); // the numbers roll from here
            SetReward(next.Rewards, isClaimed: false);
        }

        Gift.Transform.ScaleTo(1, HopSeconds).Eased(Ease.OutBack).On(Gift);
    }

    private void RefreshCascadeBar(bool isInitial)
    {
        if (Model is not { } model)
        {
            DisableBar();
            return;
        }

        EnableBar();
        var (cascade, track) = (model.CascadeId, model.TrackId);
        if (IsTimerEnabled) TimerArea.Count(CascadeManager.GetRemainingTimeForCascadeTrack(cascade, track));
        if (CascadeInfoManager.GetCascadeTrackInfo(cascade, track) is { } info)
            InventoryInfoProvider.SetIcon(CascadeTokenIcon, info.TokenType);
        var isCompleted = CascadeManager.IsTrackCompleted(cascade, track);
        CascadeSlider.Text.Object.SetActive(!isCompleted);
        SetReward(CascadeManager.GetStageRewards(cascade, track, isCompleted ? model.TrackStage - 1 : model.TrackStage) ?? [], isCompleted);
        var (amount, target) = isCompleted ? (1, 1) : (model.StageProgress, CascadeManager.GetTargetProgress(cascade, track));
        if (isInitial)
        {
            SetCascadeBarImmediate(amount, target);
            return;
        }
        if (amount > _previousAmount) PlayReceiveTween();
        SetCascadeBar(amount, target, FillDuration);
    }

    private void EnableBar() => Show(true);

    /// <summary>Without a track there is no bar.</summary>
    private void DisableBar() => Show(false);

    private void Show(bool isOn)
    {
        foreach (var part in (Component[])[CascadeSlider, CascadeTokenIcon, Gift, MilestoneRewardsButton]) part.Object.SetActive(isOn);
        TimerArea.Root.Object.SetActive(isOn && IsTimerEnabled);
    }

    private void SetReward(IReadOnlyList<ExchangeData> rewards, bool isClaimed) => Gift.Init(rewards, Chest, FocusedRoot, isClaimed);

    private void SetCascadeBar(int amount, int maxAmount, float duration)
    {
        CascadeSlider.MoveTo(amount / (float)Math.Max(1, maxAmount), duration);
        Tween.Kill(CascadeSlider.Text);
        Tween.Value(_previousAmount, amount, duration, count => ShowAmount(count, maxAmount)).On(CascadeSlider.Text);
        _previousAmount = amount;
    }

    private void SetCascadeBarImmediate(int amount, int maxAmount)
    {
        Tween.Kill(CascadeSlider.Text);
        CascadeSlider.Set(amount / (float)Math.Max(1, maxAmount));
        ShowAmount(amount, maxAmount);
        _previousAmount = amount;
    }

    private void ShowAmount(int amount, int maxAmount) =>
        CascadeSlider.Text.Text = string.Create(CultureInfo.InvariantCulture, $"{amount}/{maxAmount}");

    private void PlayReceiveTween()
    {
        var (icon, times) = (CascadeTokenIcon.Transform, (int)(FillDuration / (IconTweenUpScaleDuration + IconTweenDownScaleDuration)));
        Tween.Kill(CascadeTokenIcon);
        icon.LocalScale = Vector3.One;
        Tween.Sequence().Append(icon.ScaleTo(IconTweenUpScaleRatio, IconTweenUpScaleDuration))
            .Append(icon.ScaleTo(1, IconTweenDownScaleDuration)).Repeat(times).On(CascadeTokenIcon);
    }
}

public static class CascadeBarBuilders
{
    /// <summary>The token at its left, the gift at its right, the clock below. A tap on the bar shows all stages.</summary>
    public static T CascadeBar<T>(this Builder b, Component parent, float width, float height) where T : CascadeProgressBar
    {
        var root = b.New<Canvas>("CascadeBar", parent.Transform).Sized(width, height).RectTransform;
        var bar = root.Object.Add<T>();
        bar.CascadeSlider = b.GoalBar(root, width, height).At(Align.MiddleCenter);
        var touch = b.New<Image>("Stages", root).Sized(width, height + 36).At(Align.MiddleCenter);
        touch.Color = Color.Clear;
        bar.MilestoneRewardsButton = touch.Object.Add<VelButton>();
        bar.CascadeTokenIcon = b.Icon(root, "echo", 80).CenteredAt(Align.MiddleLeft);
        bar.FocusedRoot = b.Group(parent, "LookedInto").Filling();
        bar.Gift = b.RewardStop(root).CenteredAt(Align.MiddleRight);
        bar.TimerArea = b.Stay(root, 176, 42);
        bar.TimerArea.Root.CenteredAt(Align.LowerCenter, 0, -30);
        return bar;
    }
}
