/*
 * Turns taps and holds on decoration slots into calls to the behaviours of the slot, and keeps the
 * claim bubbles that float over decorations. OnEnable subscribes to the map, popup and screen
 * signals that drive it. A first tap is remembered in _tapped while _secondTapWait runs, and
 * either the timer or a second tap settles it. Tap and Hold ask the behaviours in turn and fall
 * back to the slot's own OnClick. Bubbles live in _bubbles from ShowClaimableMapItemInteractionUI
 * until RemoveClaimableUI, follow their decorations in OnLateUpdate, and are hidden while
 * _isLocked is set or most popups are open.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Decorations.Items;

/// <inheritdoc cref="IDecorationInteractionHandler"/>
/// <remarks>
/// A tap waits a moment for a second one: two of them on the same slot count as a hold. Gifts are taken at once, for whoever takes several
/// is at the next one by then. A second tap there does no more.
/// </remarks>
public sealed class MainDecorationItemInteractionHandler : Component, IDecorationInteractionHandler, IInterruptible
{
    private const string DoubleTapKey = "Decoration.Double.Click.Timer";
    private const float DoubleTapSeconds = 0.4f;
    private const float GrowSeconds = 0.25f;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly BuildingInteractionHandler _places = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IQuestRequirementSearcher _questRequirementSearcher = null!;
    [Inject(Optional = true)] private readonly TapBeforeScene? _tapBeforeScene = null; // none while somebody designs an island

    private readonly Dictionary<DecorationItem, DecorationClaimInteractionUI> _bubbles = [];
    private HoldIndicator? _holdInteractionUI;
    private MapItem? _tapped;
    /// <summary>
    /// Belongs to the latest first tap. ForgetTap leaves it as it is, because the second tap and
    /// the timer still read it after forgetting the slot.
    /// </summary>
    private bool _hasTappedGift;
    private Tweener? _secondTapWait;
    private bool _isLocked;

    public RectTransform CanvasRT => _places.CanvasRT;

    public void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal)
    {
        var item = signal.MapItem;
        // Compared before ForgetTap clears _tapped. A tap on another slot also ends the wait, so a
        // first tap that was still waiting is dropped and not carried out late.
        var isSecond = item == _tapped;
        ForgetTap();
        if (!item.Definition.ItemType.IsDecorationSlot()) return;
        if (isSecond)
        {
            // _tapped is null again by now, so a third quick tap counts as a first one.
            if (!_hasTappedGift) Hold(item);
            return;
        }

        _tapped = item;
        // Noted before Tap runs, so the timer and a second tap go by what the slot offered when it
        // was touched. A hidden claim state doesn't count as a gift.
        _hasTappedGift = _bubbles.Any(bubble => bubble.Key.DecorationSlotMapItem == item && bubble.Value.ClaimState.ActiveSelf);
        if (_hasTappedGift) Tap(item);
        _secondTapWait = Tween.Delay(_configurationManager.GetFloatConfiguration(DoubleTapKey, DoubleTapSeconds), () =>
        {
            ForgetTap();
            // The slot may have gone during the wait. Without a TapBeforeScene the comparison with
            // true fails, and the tap goes through.
            if (!_hasTappedGift && item.IsThere && _tapBeforeScene?.TryKeep(item) != true) Tap(item);
        }).On(this);
    }

    public void OnMapItemHoldStarted(MapItemHoldStartedSignal signal)
    {
        Clear();
        if (!signal.MapItem.Definition.ItemType.IsDecorationSlot()) return;
        _holdInteractionUI = HoldIndicator.Show(CanvasRT, GetUISpacePosition(signal.MapItem.GetUIAnchorPosition()));
    }

    public void OnMapItemHoldSuccess(MapItemHoldSuccessSignal signal)
    {
        if (signal.MapItem.Definition.ItemType.IsDecorationSlot()) Hold(signal.MapItem);
    }

    public void OnMapItemHoldCanceled(MapItemHoldCanceledSignal signal) => Clear();
    public void OnMapItemHoldEnded(MapItemHoldEndedSignal signal) => Clear();
    public Vector2 GetUISpacePosition(Vector3 worldPosition) => _places.GetUISpacePosition(worldPosition);

    public DecorationClaimInteractionUI ShowClaimableMapItemInteractionUI(DecorationItem decorationItem)
    {
        var bubble = DecorationClaimInteractionUI.Template.Spawn(CanvasRT);
        _bubbles[decorationItem] = bubble;
        Anchor(decorationItem, bubble);
        bubble.Transform.LocalScale = Vector3.Zero;
        bubble.Transform.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack);
        // A bubble made during a lock is registered but stays hidden until UnlockInterrupt shows
        // them all.
        bubble.Object.SetActive(!_isLocked);
        return bubble;
    }

    public void RemoveClaimableUI(DecorationItem decorationItem)
    {
        // The entry goes even if its bubble is no longer alive; only a living one is handed back
        // to the template.
        if (!_bubbles.Remove(decorationItem, out var bubble) || !bubble.IsAlive()) return;
        bubble.HideUI();
        DecorationClaimInteractionUI.Template.Despawn(bubble);
    }

    public void Clear()
    {
        _holdInteractionUI.Alive()?.Hide();
        _holdInteractionUI = null;
    }

    public void ShowClaimableUIs() => ShowBubbles(true);
    public void HideClaimableUIs() => ShowBubbles(false);

    public void LockInterrupt()
    {
        _isLocked = true;
        HideClaimableUIs();
    }

    public void UnlockInterrupt()
    {
        _isLocked = false;
        ShowClaimableUIs();
    }

    protected override void OnEnable()
    {
        Listen<MapItemTouchSuccessSignal>(OnMapItemTouchSuccess);
        Listen<MapItemHoldStartedSignal>(OnMapItemHoldStarted);
        Listen<MapItemHoldSuccessSignal>(OnMapItemHoldSuccess);
        Listen<MapItemHoldCanceledSignal>(OnMapItemHoldCanceled);
        Listen<MapItemHoldEndedSignal>(OnMapItemHoldEnded);
        Listen<PopupStateChangeSignal>(OnPopupStateChange);
        Listen<AnyScreenInteractionSignal>(Clear);
    }

    protected override void OnLateUpdate()
    {
        foreach (var (item, bubble) in _bubbles) Anchor(item, bubble);
    }

    private void Anchor(DecorationItem item, DecorationClaimInteractionUI bubble)
    {
        if (!item.IsAlive() || !bubble.IsAlive()) return;
        var place = GetUISpacePosition(item.GetUIAnchorPosition());
        bubble.Rect().AnchoredPosition = BelowCounters.Hang(place, CanvasRT.Rect.Size, DecorationClaimInteractionUI.HeightOverPlace);
    }

    private void ForgetTap()
    {
        _secondTapWait?.Kill();
        (_secondTapWait, _tapped) = (null, null);
    }

    private void Tap(MapItem slot)
    {
        if (!_metaManager.IsMapItemQuestRequirementSatisfied(slot.Definition))
        {
            _questRequirementSearcher.HintQuestOf(slot.Definition);
            return;
        }

        // Exists stops at the first behaviour that returns true, so later ones aren't asked.
        // ToList gives it a copy to walk through.
        if (!slot.Behavivours.ToList().Exists(behaviour => behaviour.MapItemOnClickHandler())) slot.OnClick();
    }

    private void Hold(MapItem slot)
    {
        Clear();
        ForgetTap();
        if (!slot.Behavivours.ToList().Exists(behaviour => behaviour.MapItemOnHoldHandler())) slot.OnClick();
    }

    private void OnPopupStateChange(PopupStateChangeSignal signal)
    {
        // During a lock a closing popup must not bring the bubbles back. The gem confirmation
        // leaves them as they are.
        if (_isLocked || signal.PopupData?.Name == nameof(GemSpendConfirmationPopup)) return;
        if (signal.PopupData != null) Clear();
        ShowBubbles(signal.PopupData == null);
    }

    private void ShowBubbles(bool isShown)
    {
        foreach (var bubble in _bubbles.Values.Where(bubble => bubble.IsAlive())) bubble.Object.SetActive(isShown);
    }
}
