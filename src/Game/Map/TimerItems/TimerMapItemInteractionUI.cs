/*
 * Shows what a timed map item holds, in one of two faces that hang on the same root: the whole one
 * with reward, clock and open button, or the small one with just an icon. Template builds both
 * faces, then Init binds them to a map item and its first reward. ShowWhole swaps the faces, and
 * Size and the clock depend on which of them is active.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.TimerItems;

/// <summary>What lies in it. Chosen, it also tells how long it stays, and has a button that opens it.</summary>
public sealed class TimerMapItemInteractionUI : BasicMapItemInteractionUI
{
    private static readonly Vector2 WholeSize = new(196, 152);
    private static readonly Vector2 SmallSize = new(76, 70);
    private const float ClockWidth = 292;
    private const float GrowSeconds = 0.25f;

    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly TimerMapItemManager _timerMapItemManager = null!;

    /// <summary>
    /// Null when the manager knows no timer for the item's definition; ShowWhole then leaves the
    /// clock alone.
    /// </summary>
    private TimerIdentifier? _timerIdentifier;

    public ClockParts TimeSpanUI { get; set; } = null!; // all are set by the template
    public VelButton UseButton { get; set; } = null!;
    public Image RewardIcon { get; set; } = null!;
    public Label RewardText { get; set; } = null!;
    public RectTransform Whole { get; set; } = null!;
    public RectTransform Small { get; set; } = null!;
    public VelButton SmallButton { get; set; } = null!;
    public Image SmallIcon { get; set; } = null!;

    /// <summary>Without the tail.</summary>
    public override Vector2 Size => Whole.Object.ActiveSelf ? WholeSize : SmallSize;

    public static Template<TimerMapItemInteractionUI> Template { get; } = new(nameof(TimerMapItemInteractionUI), b =>
    {
        // The root has no size of its own, so both faces are placed from one point and share it
        // when they are swapped.
        var bubble = b.New<RectTransform>("TimerBubble").Sized(0, 0).Object.Add<TimerMapItemInteractionUI>();
        bubble.CanvasGroup = bubble.Object.Add<CanvasGroup>();
        var area = bubble.Whole = b.Bubble(bubble, WholeSize.X, WholeSize.Y, tail: 0.5f).At(Align.LowerCenter, 0, BubbleFace.TailHeight);
        bubble.RewardIcon = b.Picture(area, null, 62).CenteredAt(Align.UpperCenter, -48, -52);
        var amount = TextStyle.Amount.Sized(36).OneLine;
        b.Label(area, amount, "+", 28, 44).At(Align.UpperCenter, 4, -32); // without it the gift looks like a price
        bubble.RewardText = b.Label(area, amount.Aligned(Align.MiddleLeft), "", 74, 44).At(Align.UpperCenter, 54, -32);
        bubble.UseButton = b.Button(area, ButtonColor.Green, "verb.open", 164, 62).At(Align.LowerCenter, 0, 11).Named("OpenButton");
        bubble.TimeSpanUI = b.Clock(area, ClockWidth, 42, "time.stays");
        bubble.TimeSpanUI.Root.CenteredAt(Align.UpperCenter, 0, 2);
        bubble.Small = b.Bubble(bubble, SmallSize.X, SmallSize.Y, tail: 0.5f).At(Align.LowerCenter, 0, BubbleFace.TailHeight);
        bubble.SmallButton = bubble.Small.Object.Add<VelButton>();
        bubble.SmallIcon = b.Picture(bubble.Small, null, 48).At(Align.MiddleCenter, 0, 2);
        // Exactly one face is active at a time. The whole one is at first, and both Size and
        // ShowWhole ask only whether Whole is active.
        bubble.Small.Object.SetActive(false);
        return bubble;
    });

    public override void Init(
        MapItem mapItem, int requiredEnergy, int requiredEnergyNonBuffed, int requiredGems, ExchangeData? itemRequirement,
        List<ExchangeData> rewards, GemSpendReasonType gemSpendReason)
    {
        MapItem = mapItem;
        // Looked up once, here: a timer that is registered later is not known to this bubble until
        // Init runs again.
        _timerIdentifier = _timerMapItemManager.GetTimerIdentifier(mapItem.Definition);
        // Only the first reward is shown. With an empty list the item and its timer are set, but
        // icons, text and button stay as they were.
        if (rewards is not [var first, ..]) return;
        InventoryInfoProvider.SetIcon(RewardIcon, first);
        InventoryInfoProvider.SetIcon(SmallIcon, first);
        RewardText.Text = _tweenManager.GetTweenAmountText(first);
        // Replace instead of adding, so that a second Init on the same bubble doesn't leave a
        // handler that still speaks of the former item.
        UseButton.Clicked.Replace(() => SignalBus.Fire(new BasicMapItemUIClickedSignal(mapItem, this)));
        BeginAnew();
    }

    /// <summary>Only <see cref="ShowWhole"/> makes it small.</summary>
    public override void ChangeState(VisualState state)
    {
        // Other states are dropped before anything changes, so CurrentVisualState keeps its last
        // value too.
        if (state != VisualState.Focused) return;
        CurrentVisualState = state;
        CanvasGroup.Alpha = 1;
        // Both tweens belong to Transform, so a scaling still under way is ended before the new
        // one starts from the present size.
        Tween.Kill(Transform);
        Transform.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack).On(Transform);
    }

    public void ShowWhole(bool isWhole)
    {
        // Asking for the face that is already shown changes nothing, and doesn't set the clock
        // again.
        if (Whole.Object.ActiveSelf == isWhole) return;
        Whole.Object.SetActive(isWhole);
        Small.Object.SetActive(!isWhole);
        // The clock is given a function, not a number, so the time left comes from the timer
        // manager whenever it is asked.
        if (isWhole && _timerIdentifier is { } timer) TimeSpanUI.Count(() => _timerManager.GetSecondsToFinish(timer));
    }

    /// <summary>Nobody sees it yet: whoever chooses the bubble reads what the timer says by then, as it may have begun anew.</summary>
    public void SetTimer(int seconds) => TimeSpanUI.Count(seconds);
}
