/*
 * Shows one of two states over a decoration, the claim button with the reward or a countdown, or
 * neither. Make builds both under one root. Init must run before either is shown, since it sets
 * the DecorationItem whose rewards and cooldown are looked up. The countdown closes itself after a
 * while, and _autoClose holds that pending close.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>The bubble over a decoration: something is ready, or it says how long it takes.</summary>
public sealed class DecorationClaimInteractionUI : Component
{
    /// <summary>Up to its upper edge.</summary>
    internal const float HeightOverPlace = TailHeight + PaperHeight;

    /// <summary>
    /// The paper starts above the tail, so the upper edge is at 30 + 100 = 130.
    /// </summary>
    private const float TailHeight = 30;
    private const float PaperHeight = 100;
    private const float GrowSeconds = 0.3f;
    private const float ShrinkSeconds = 0.25f;
    private const float TickSeconds = 0.25f;
    private const float ShownSeconds = 7;

    public static Template<DecorationClaimInteractionUI> Template { get; } = new("DecorationBubble", Make);

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly FleetingThings _fleetingThings = null!;

    private Tweener? _autoClose;

    public DecorationItem DecorationItem { get; private set; } = null!; // set by Init
    public VelButton Button { get; set; } = null!; // this and the following: set by the template
    public SceneObject ClaimState { get; set; } = null!;
    public SceneObject CooldownState { get; set; } = null!;
    public Image CooldownIcon { get; set; } = null!;
    public Image RewardIcon { get; set; } = null!;
    public TimeDifferenceUI TimeText { get; set; } = null!;

    public void Init(DecorationItem decorationItem, Action onClick)
    {
        DecorationItem = decorationItem;
        // Init may run again on the same bubble; replacing keeps one tap from calling two
        // handlers.
        Button.Clicked.Replace(onClick);
        HideUI();
    }

    public void ShowClaimBubble()
    {
        ShowReward(RewardIcon);
        ClaimState.SetActive(true);
        CooldownState.SetActive(false);
    }

    /// <summary>For a few seconds.</summary>
    public void ShowCooldownBubble()
    {
        ShowReward(CooldownIcon);
        ClaimState.SetActive(false);
        CooldownState.SetActive(true);
        _fleetingThings.Add(CooldownState, CloseCooldownBubble);
        Tween.Kill(CooldownState.Transform); // it may just be closing
        // Growth starts at zero even if a shrink was stopped halfway. Had that gone on, its end
        // would have switched the state off again.
        CooldownState.Transform.LocalScale = Vector3.Zero;
        CooldownState.Transform.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack).On(CooldownState.Transform);
        TimeText.SetCountdown(
            _decorationManager.GetRemainingCooldownTimeOfDecorationItem(DecorationItem.DecorationItemId), TickSeconds);
        // Another tap within the 7 seconds starts them anew. The timer is tied to this component,
        // not to the transform, so the Kill above doesn't reach it.
        _autoClose?.Kill();
        _autoClose = Tween.Delay(ShownSeconds, CloseCooldownBubble).Unscaled().On(this);
    }

    public void CloseCooldownBubble()
    {
        _autoClose?.Kill();
        _autoClose = null;
        // Switched off only once it has shrunk. The timer may still come here after
        // ShowClaimBubble has switched the countdown off; then there is nothing to shrink.
        if (CooldownState.ActiveSelf)
            CooldownState.Transform.ScaleTo(0, ShrinkSeconds).On(CooldownState.Transform).OnComplete(() => CooldownState.SetActive(false));
    }

    /// <summary>
    /// Both go at once, without the shrinking of CloseCooldownBubble.
    /// </summary>
    public void HideUI()
    {
        ClaimState.SetActive(false);
        CooldownState.SetActive(false);
        _autoClose?.Kill();
        _autoClose = null;
    }

    private void ShowReward(Image icon)
    {
        // Only the first of several rewards is shown. If the type is unknown or has no rewards,
        // the picture stays as it was.
        if (_decorationManager.GetDecorationItemInfoByType(DecorationItem.Type)?.Rewards is [var first, ..])
            _inventoryInfoProvider.SetIcon(icon, first);
    }

    private static DecorationClaimInteractionUI Make(Builder b)
    {
        var root = b.New<RectTransform>("DecorationBubble").Sized(10, 10);
        var bubble = root.Object.Add<DecorationClaimInteractionUI>();

        bubble.Button = b.PictureButton<VelButton>(root, Pictures.Ui("price-bubble-item"), 100).Sized(112, PaperHeight)
            .At(Align.LowerCenter, 0, TailHeight);
        b.Picture(bubble.Button, Pictures.Ui("price-bubble-item-tail"), 34).CenteredAt(Align.LowerCenter, 0, -6);
        bubble.RewardIcon = b.Picture(bubble.Button, null, 74).CenteredAt(Align.MiddleCenter, 0, 3);
        // The button itself is the claim state, so while the countdown shows there is no button to
        // tap.
        bubble.ClaimState = bubble.Button.Object;

        var wait = b.Slice(root, "tooltip", 310, 96, 0.9f).At(Align.LowerCenter, 0, TailHeight);
        b.Picture(wait, Pictures.Ui("tooltip-tail"), 30).CenteredAt(Align.LowerCenter, 0, -4);
        bubble.CooldownIcon = b.Picture(wait, null, 60).CenteredAt(Align.MiddleLeft, 50, 3);
        var time = b.Text(wait, TextStyle.On(Ink.OnCounter, 30), "time.left", 200, 40).CenteredAt(Align.MiddleRight, -122, 3);
        time.TargetLabel!.FitFontSize = (18, 30);
        bubble.TimeText = time.Object.Add<TimeDifferenceUI>();
        (bubble.TimeText.DisplayLabel, bubble.TimeText.DisplayFormat) = (time, TimeFormat.Rough);
        bubble.CooldownState = wait.Object;
        return bubble;
    }
}
