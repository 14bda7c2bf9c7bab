/*
 * Puts bubbles with a clock over timed map items and turns taps into choosing or opening them.
 * ShowTimerInteractionUI adds a bubble, and Remove or ClearWithHideAnimation takes it away; in
 * between, each late update while they are seen anchors the bubbles to their items and moves them
 * apart. Taps on things and on bubbles meet in OnTouched, but only a bubble's tap may open. At
 * most one item is focused, and it wears the outline material until its view is refreshed. A popup
 * or an interrupt hides the bubbles but keeps them.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Doubts;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Map.TimerItems;

/// <summary>The bubbles over things that stay for a while only. A tap on the thing chooses it, a tap on its button opens it.</summary>
public sealed class TimerMapItemInteractionHandler : Component, IInterruptible
{
    private const float HideSeconds = 0.2f;

    /// <summary>Between two bubbles, so that the tail of the upper one is seen.</summary>
    private const float Gap = 26;

    [Inject] private readonly BubblePlaces _bubblePlaces = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly BasicMapItemInteractionHandler _basicHandler = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapMaterialReferences _mapMaterialReferences = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly TiredPlayer _tiredPlayer = null!;
    [Inject] private readonly ClearingRefusals _refusals = null!;
    [Inject] private readonly FleetingThings _fleetingThings = null!;

    /// <summary>
    /// A new bubble goes to the end and gets its sorted place with the next KeepApart.
    /// </summary>
    private readonly List<TimerMapItemInteractionUI> _bubbles = []; // from the lowest on the screen to the highest
    private MapItem? _focusedMapItem;
    private bool _isAnyPopupOpen;
    /// <summary>
    /// Separate from the popup flag, so that the end of an interrupt does not bring the bubbles
    /// back under an open window.
    /// </summary>
    private bool _isInterrupted;

    public void ShowTimerInteractionUI(MapItem mapItem, int seconds)
    {
        // An item has one bubble at most: a second call leaves the first and its clock as they
        // are.
        if (BubbleOf(mapItem) != null || _mapItemInfoManager.GetInfo(mapItem.Definition) is not { } info) return;
        var bubble = TimerMapItemInteractionUI.Template.Create(CanvasRT);
        bubble.Init(mapItem, info, _mapItemRemoveManager);
        bubble.SmallButton.Clicked.Add(() => ChangeFocusedMapItem(mapItem));
        _bubbles.Add(bubble);
        Anchor(bubble);
        bubble.ChangeState(VisualState.Focused);
        bubble.SetTimer(seconds);
        bubble.Object.SetActive(IsSeen);
    }

    /// <summary>Its time is over. Nothing is chosen any more, whatever was.</summary>
    public void ClearWithHideAnimation(MapItem mapItem)
    {
        ClearFocusedItem();
        if (BubbleOf(mapItem) is not { } bubble) return;
        // Off the list before it shrinks, so that late updates stop moving it and BubbleOf no
        // longer finds it.
        _bubbles.Remove(bubble);
        Tween.Kill(bubble.Transform);
        bubble.Transform.ScaleTo(0, HideSeconds).On(bubble.Transform).OnComplete(() => bubble.Object.Destroy());
    }

    /// <summary>At once.</summary>
    public void Remove(MapItem mapItem)
    {
        // The focus stays if it is on another item.
        if (_focusedMapItem == mapItem) ClearFocusedItem();
        if (BubbleOf(mapItem) is not { } bubble) return;
        _bubbles.Remove(bubble);
        bubble.Object.Destroy();
    }

    public void LockInterrupt()
    {
        // Locks are not counted: one unlock ends them all.
        _isInterrupted = true;
        ShowOrHide();
    }

    public void UnlockInterrupt()
    {
        _isInterrupted = false;
        ShowOrHide();
    }

    protected override void OnEnable()
    {
        Listen<MapItemTouchSuccessSignal>(signal => OnTouched(signal.MapItem, isRemovalAllowed: false));
        Listen<GroundTouchSuccessSignal>(ClearFocusedItem);
        Listen<PopupStateChangeSignal>(OnPopupStateChange);
        Listen<BasicMapItemUIClickedSignal>(OnBubbleClicked);
        Listen<PowerUpConfirmedSignal>(ClearFocusedItem);
        Listen<MapUnloadingStartedSignal>(CloseAllInteractionUIs);
    }

    protected override void OnLateUpdate()
    {
        if (!IsSeen) return;
        foreach (var bubble in _bubbles)
        {
            bubble.ShowWhole(bubble.MapItem == _focusedMapItem); // a clock over each chest would hurry whoever looks at the island
            Anchor(bubble);
        }

        // Runs after all are anchored, since it compares their places. Anchor starts from the
        // item's own place again each time, so lifts do not add up from frame to frame.
        KeepApart();
    }

    /// <summary>Neither a window is open, nor is anything else played over the island.</summary>
    private bool IsSeen => !_isAnyPopupOpen && !_isInterrupted;

    private RectTransform CanvasRT => _basicHandler.Bubbles.CanvasRT;

    private TimerMapItemInteractionUI? BubbleOf(MapItem mapItem) => _bubbles.Find(bubble => bubble.MapItem == mapItem);

    private void OnBubbleClicked(BasicMapItemUIClickedSignal signal)
    {
        // Focusing fails for an item that has no bubble here, which is why the focus is compared
        // again below. When it succeeds, the same tap goes on to open the thing.
        if (signal.MapItem != _focusedMapItem) ChangeFocusedMapItem(signal.MapItem);
        // OnTouched would drop an unreachable item without a word, so the tooltip is shown here.
        if (signal.MapItem == _focusedMapItem && !_navigationManager.CanReach(signal.MapItem.Definition))
            _tooltip.AnimateShow("tooltip.timerchest.unreachable");
        else if (signal.MapItem == _focusedMapItem) OnTouched(signal.MapItem, isRemovalAllowed: true);
    }

    private void OnTouched(MapItem item, bool isRemovalAllowed)
    {
        var definition = item.Definition;
        // Taps on other types, or on things out of reach, leave the focus as it is.
        if (!definition.ItemType.IsTimerMapItem() || !_navigationManager.CanReach(definition)) return;
        if (_refusals.TryRefuse(item)) return;
        if (item == _focusedMapItem && isRemovalAllowed) OnRemoveItemClick(item);
        else ChangeFocusedMapItem(item);
    }

    private void OnRemoveItemClick(MapItem item)
    {
        if (!item.IsThere) return;
        _screenInteractionHandler.DiscardInteraction();
        var definition = item.Definition;
        if (_requirementChecker.HasRequirement(definition) && !_requirementChecker.IsRequirementReady(definition))
        {
            // Energy comes first: whoever lacks both energy and goods hears only about the energy.
            if (!_requirementChecker.IsEnergyRequirementReady(definition))
                _tiredPlayer.Advise(BankPopupShowSource.TimerMapItemRemoveEnergy);
            else if (!_requirementChecker.IsInventoryItemRequirementReady(definition)) _refusals.ShowMissingGoods(definition);
            return;
        }

        // If the removal is turned down, bubble and focus both stay.
        if (!_mapItemRemoveManager.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: false)) return;
        Remove(item);
        // Remove has just cleared the focus, so the next bubble can take it directly. With none
        // left, nothing is focused.
        if (_bubbles is [var next, ..]) FocusMapItem(next.MapItem);
    }

    /// <summary>
    /// The old focus must be cleared first, or its item would keep the outline once _focusedMapItem
    /// is overwritten.
    /// </summary>
    private void ChangeFocusedMapItem(MapItem item)
    {
        ClearFocusedItem();
        FocusMapItem(item);
    }

    private void FocusMapItem(MapItem item)
    {
        if (!item.IsThere || BubbleOf(item) is not { } bubble) return;
        _focusedMapItem = item;
        item.SetMaterial(_mapMaterialReferences.OutlineSpriteMaterial);
        bubble.ChangeState(VisualState.Focused);
        bubble.Transform.MoveToFront();
        _fleetingThings.Add(bubble.Whole.Object, ClearFocusedItem);
    }

    /// <summary>
    /// Can be called with nothing focused. An item whose object is gone is only forgotten, as there
    /// is no view left to refresh.
    /// </summary>
    private void ClearFocusedItem()
    {
        if (_focusedMapItem is { } item && item.IsValidObj()) item.RefreshView();
        _focusedMapItem = null;
    }

    private void CloseAllInteractionUIs()
    {
        ClearFocusedItem();
        foreach (var bubble in _bubbles) bubble.Object.Destroy();
        _bubbles.Clear();
    }

    private void OnPopupStateChange(PopupStateChangeSignal signal)
    {
        // A closing popup with another one queued still counts as open, so the bubbles do not
        // flash up between the two.
        _isAnyPopupOpen = signal.PopupData != null || !_popupManager.IsQueueEmpty();
        ShowOrHide();
    }

    private void ShowOrHide()
    {
        foreach (var bubble in _bubbles) bubble.Object.SetActive(IsSeen);
        // Being hidden does not end the focus: only the outline comes off, and it returns when the
        // bubbles do.
        if (_focusedMapItem is not { } item || !item.IsValidObj()) return;
        if (IsSeen) item.SetMaterial(_mapMaterialReferences.OutlineSpriteMaterial);
        else item.RefreshView();
    }

    /// <summary>Of two that would cover each other the upper one rises.</summary>
    private void KeepApart()
    {
        // Lowest first, so that each bubble is checked against those whose places are already
        // settled.
        _bubbles.Sort(static (a, b) => a.Rect().AnchoredPosition.Y.CompareTo(b.Rect().AnchoredPosition.Y));
        for (var i = 1; i < _bubbles.Count; i++)
        {
            var (place, width) = (_bubbles[i].Rect().AnchoredPosition, _bubbles[i].Size.X);
            for (var j = 0; j < i; j++)
            {
                var (other, size) = (_bubbles[j].Rect().AnchoredPosition, _bubbles[j].Size);
                // For bubbles 120 wide and 100 high, one at Y 40 that is 50 to the side of another
                // at Y 0 overlaps (50 < 120, 40 < 126) and rises to 126. A third at Y 60 in the
                // same column rises to 126, then to 252. Places only rise, so gaps already made to
                // lower bubbles stay wide enough.
                if (MathF.Abs(place.X - other.X) < (width + size.X) / 2 && place.Y - other.Y < size.Y + Gap)
                    place.Y = other.Y + size.Y + Gap;
            }
            _bubbles[i].Rect().AnchoredPosition = place;
        }
    }

    private void Anchor(TimerMapItemInteractionUI bubble)
    {
        // While the thing is not there, its bubble stays where it was last put.
        if (!bubble.MapItem.IsThere) return;
        var (canvas, size) = (CanvasRT.Rect.Size, bubble.Size);
        // The rectangle checked against the HUD is centred on place.X and begins TailHeight above
        // place.Y: with a width of 200 and an X of 300 it spans 200 to 400. The result is added as
        // a shift.
        var place = _bubblePlaces.Find(bubble.MapItem, canvas, size);
        ((RectTransform)bubble.Transform).AnchoredPosition =
            place + _hudRoom.FindWayOff(new(place.X - (size.X / 2), place.Y + BubbleFace.TailHeight, size.X, size.Y), canvas);
    }
}
