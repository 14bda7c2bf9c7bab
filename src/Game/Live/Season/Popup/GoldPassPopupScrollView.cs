using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>The way through the season. A post stands where the player has got to.</summary>
public sealed class GoldPassPopupScrollView : Component
{
    public const float ColumnWidth = 190;
    public const float Gap = 14;

    /// <summary>The steps ahead make room for the post.</summary>
    public const float PostRoom = 36;
    public const float StepSeconds = 0.25f;

    /// <summary>
    /// Longer than any season: what lies beyond the last step can't be seen. Where the grand prize stands, it ends behind that.
    /// </summary>
    public const float RailLength = 12000;
    public const float GrandPrizeWidth = 404;

    /// <summary>So far a click on an arrow leads.</summary>
    public const float Page = 5 * Step;

    private const float Step = ColumnWidth + Gap;
    private const float Margin = 12;
    private const float ScrollSeconds = 0.35f;
    private const float Middle = 0.5f;
    private const int ColumnsBefore = 2;

    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassGifts _gifts = null!;
    [Inject] private readonly GoldPassThemeApplier _themeApplier = null!;
    [Inject] private readonly SeasonBuffs _buffs = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private GoldPassStageViewContext _context = null!; // both are set by Begin
    private GoldPassEventData _season = null!;
    private float _railLength = RailLength;

    public VirtualList<Stage, GoldPassStageViewContext> List { get; set; } = null!; // all of these are set by the template

    /// <summary>Lie behind and in front of the steps, and move with them.</summary>
    public RectTransform Back { get; set; } = null!;
    public RectTransform MiscParent { get; set; } = null!;
    public GoalBar StageSlider { get; set; } = null!;
    public RectTransform Post { get; set; } = null!;
    public GoldPassGrandRewardView GrandPrize { get; set; } = null!;
    public TooltipComponent DisableBalloon { get; set; } = null!;
    public ScrollArrows Arrows { get; set; } = null!;

    /// <summary>The furthest step that the player has been shown as reached.</summary>
    public int ShownStage => _context.ShownStage;

    private bool IsGrandRewardActive => _season.HasGrandPrize && _context.ShowsPass;
    private float PlaceOfGrandPrize => PlaceOf(LastColumn + 1) + PostRoom;
    private int LastColumn => _season.HasGrandPrize ? _season.LastStage - 1 : _season.LastStage;

    /// <summary>Lays only the first step. It is the dearest one, so the others come with <see cref="Lay"/> in a later frame.</summary>
    /// <param name="season">Which one.</param>
    /// <param name="shownStage">How far the player saw themselves last.</param>
    public void Begin(GoldPassEventData season, int shownStage)
    {
        _season = season;
        _context = List.Context = new()
        {
            ShownStage = shownStage,
            ShowsPass = _goldPassManager.ShowsPass,
            OnRewardItemClicked = OnRewardItemClicked,
            Taken = GrandPrize.Refresh,
            ApplyThemeForGoldPassStageNumberView = ApplyThemeForGoldPassStageNumberView,
        };
        List.SetItems(season.Stages.GetRange(0, 1));
    }

    public void Lay()
    {
        CreateRewards();
        PutDivider();
        AdjustStageSlider();
        List.JumpTo(FirstColumnAt(ShownStage));
        Arrows.Refresh();
        Follow();
    }

    /// <summary>The post moves on to behind this step, whose number becomes a star.</summary>
    public float PlayStageCompleteAnimation(int stage)
    {
        _context.ShownStage = stage;
        (List.CellOf(stage) as GoldPassStageView)?.PlayUnlockAnimation(stage);
        Post.AnchorTo(new(PostPlace(stage), 0), StepSeconds).Eased(Ease.InOutSine).On(Post);
        StageSlider.MoveTo(ShareAt(stage), StepSeconds);
        List.ScrollTo(FirstColumnAt(stage), ScrollSeconds, Ease.OutCubic);
        if (stage == _season.LastStage) Post.Object.SetActive(false);
        return StepSeconds;
    }

    public void Refresh()
    {
        for (var i = 0; i < List.Items.Count; i++) (List.CellOf(i) as GoldPassStageView)?.RefreshRewards();
        GrandPrize.Refresh();
    }

    /// <summary>
    /// Of those in sight that wait for the player. If there are none, others that wait come into sight. The grand prize comes last.
    /// </summary>
    public void TakeFirstGift()
    {
        for (var i = 0; i < List.Items.Count; i++)
            if (List.CellOf(i) is GoldPassStageView step
                && (step.GoldPassFreeRewardView.TryTake() || step.GoldPassGoldRewardView.TryTake())) return;
        if (List.Items.ToList().FindIndex(IsWaiting) is var left and >= 0) List.ScrollTo(left, ScrollSeconds, Ease.OutCubic);
        else if (GrandPrize.ClaimButton.Object.ActiveInHierarchy) GrandPrize.ClaimButton.OnSubmit();
    }

    /// <summary>There is nothing beside it.</summary>
    public void FillWidth(float left, float width)
    {
        this.At(Align.UpperLeft, left, this.Rect().AnchoredPosition.Y);
        foreach (var part in (RectTransform[])[this.Rect(), List.RectTransform]) part.SetSize(part.Rect.Size with { X = width });
    }

    protected override void OnLateUpdate()
    {
        Follow();
        FadeAtEdges();
    }

    private void CreateRewards()
    {
        List.Padding = new(Margin, 0, Margin + PostRoom + (IsGrandRewardActive ? GrandPrizeWidth + Gap : 0), 0);
        List.SetItems(_season.Stages.GetRange(0, LastColumn + 1));
        GrandPrize.Object.SetActive(IsGrandRewardActive);
        if (!IsGrandRewardActive) return;
        GrandPrize.Init(_season);
        GrandPrize.At(Align.MiddleLeft, PlaceOfGrandPrize, 0);
    }

    private void AdjustStageSlider()
    {
        if (IsGrandRewardActive) StageSlider.Resize(_railLength = PlaceOfGrandPrize + (GrandPrizeWidth / 2));
        StageSlider.Set(ShareAt(ShownStage));
    }

    /// <summary>The post stands before the first step that hasn't been reached.</summary>
    private void PutDivider()
    {
        Post.AnchoredPosition = new(PostPlace(ShownStage), 0);
        Post.Object.SetActive(ShownStage < _season.LastStage && _context.ShowsPass);
    }

    private bool IsWaiting(Stage stage) => _gifts.CanClaimGift(stage, false) || _gifts.CanClaimGift(stage, true);
    private int FirstColumnAt(int stage) => Math.Clamp(stage - ColumnsBefore, 0, LastColumn);

    private static float PlaceOf(int column) => Margin + (column * Step);
    private static float PostPlace(int stage) => PlaceOf(stage + 1) + ((PostRoom - Gap) / 2);

    /// <summary>Nothing of the rail stays empty behind the last step.</summary>
    private float ShareAt(int stage) =>
        stage >= LastColumn && !IsGrandRewardActive ? 1 : Math.Min(1, PostPlace(stage) / _railLength);

    private void Follow()
    {
        var x = List.Content.AnchoredPosition.X;
        if (Back.AnchoredPosition.X == x) return;
        Back.AnchoredPosition = MiscParent.AnchoredPosition = new(x, 0);
        DisableBalloon.Hide();
    }

    /// <summary>Nobody wants to look at the edge of half a card.</summary>
    private void FadeAtEdges()
    {
        var (from, width) = (-List.Content.AnchoredPosition.X, List.Viewport.Rect.Width);
        for (var i = 0; i < List.Items.Count; i++)
        {
            if (List.CellOf(i) is not GoldPassStageView step) continue;
            var left = PlaceOf(i) + step.Content.AnchoredPosition.X - from;
            var seen = Math.Clamp((Math.Min(left + ColumnWidth, width) - Math.Max(left, 0)) / ColumnWidth, 0, 1);
            step.Group.Alpha = seen * seen * seen;
        }
    }

    private void OnRewardItemClicked(GoldPassRewardView gift, Stage stage)
    {
        var (picture, rewardData) = (gift.Gift.Icon.RectTransform, stage.GetGift(gift.IsGoldPassReward));
        _signalBus.Fire(new GoldPassRewardItemClickedSignal(stage.Order, gift.IsGoldPassReward, picture, rewardData));
        PlayNotAvailableTween(stage.Order, picture, Describe(rewardData));
    }

    /// <summary>Brings the gift to the middle and says what it is.</summary>
    private void PlayNotAvailableTween(int order, RectTransform imageTransform, string description) =>
        List.ScrollTo(order, ScrollSeconds, Ease.OutCubic, Middle, () =>
        {
            if (!imageTransform.IsAlive()) return;
            Follow(); // the balloon goes when the way moves on
            DisableBalloon.ShowAt(imageTransform, description);
        });

    private string Describe(RewardData gift)
    {
        var things = gift.ExchangeRewards.Select(thing => _localizationManager.GetLocalizedString(
            _inventoryInfoProvider.GetNameTranslationKey(thing)));
        return string.Join(" · ", things.Concat(gift.BuffRewards.Select(_buffs.Describe)));
    }

    private void ApplyThemeForGoldPassStageNumberView(StepBadge number)
    {
        var theme = _goldPassManager.CurrentGoldPassTheme;
        _themeApplier.SetImage(number.Ring, theme, ThemeOverrideComponent.LockedStageIcon);
        _themeApplier.SetImage(number.Star, theme, ThemeOverrideComponent.UnlockedStageIcon);
    }
}
