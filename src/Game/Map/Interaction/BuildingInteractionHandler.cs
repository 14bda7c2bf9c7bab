/*
 * Handles taps and long holds on buildings and farm beds, and keeps the bubbles of things that can
 * be claimed. A tap is offered to the behaviours of the building first and falls back to the
 * item's own click. A hold shows an indicator when it starts and, on success, opens the edit
 * window for an empty bed; nearly every other touch signal takes the indicator away through Clear.
 * The claimable bubbles live in one dictionary and are hidden together while a window or an
 * interruption is on.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Interaction;

/// <inheritdoc cref="IBuildingInteractionHandler"/>
public sealed class BuildingInteractionHandler : Component, IBuildingInteractionHandler, IInterruptible
{
    private const int ComingSoonQuest = 999;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly TooltipComponent _tooltipComponent = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    /// <summary>
    /// Holds one bubble per item. Items and bubbles can be destroyed while they are still listed,
    /// so each use checks that they are alive.
    /// </summary>
    private readonly Dictionary<MapItem, ClaimableMapItemInteractionUI> _activeClaimableUIDictionary = [];
    private HoldIndicator? _holdInteractionUI;
    /// <summary>
    /// Kept as a field so that a bubble created while the others are hidden starts hidden, too.
    /// </summary>
    private bool _areClaimablesShown = true;

    /// <summary>Something else is played over the island, and its windows come and go, too.</summary>
    private bool _isInInterrupt;

    public RectTransform CanvasRT { get; set; } = null!; // set by whoever builds the scene

    /// <summary>False: a tap on a building means something else, and only beds that are held count.</summary>
    public bool TakesTaps { get; set; } = true;

    public void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal)
    {
        // Comes before the check of TakesTaps, so that a hold indicator goes away even when taps
        // are not taken.
        Clear();
        if (!TakesTaps) return;
        var item = signal.MapItem;
        // A building with a gatekeeper never reaches the branches below: if its requirements are
        // not met, or no behaviour takes the tap, the item's own click follows.
        if (item.Definition.ItemType.IsBuilding() && FindGatekeeper(item) is { } gatekeeper)
        {
            if (gatekeeper.CheckClickRequirements() && OfferTap(item)) return;
        }
        else if (IsComingSoon(item.Definition)) _tooltipComponent.AnimateShow(IQuestRequirementSearcher.ComingSoon);
        else if (item.Definition.ItemType.IsBuilding() && OfferTap(item)) return; // a ruin that asks for nothing

        // Reached whenever no behaviour has taken the tap, also after the tooltip for what is
        // coming soon.
        item.OnClick();
    }

    public void OnMapItemHoldStarted(MapItemHoldStartedSignal signal)
    {
        // The indicator promises that holding on leads to the edit window, so it appears only for
        // beds that are empty and on the base map.
        if (!CheckIfInteractableFarmWithTouchHold(signal.MapItem) || !CheckIfRelocatableFarm(signal.MapItem)) return;
        Clear();
        _holdInteractionUI = HoldIndicator.Show(CanvasRT, GetUISpacePosition(signal.MapItem.GetUIAnchorPosition()));
    }

    public void OnMapItemHoldSuccess(MapItemHoldSuccessSignal signal)
    {
        Clear();
        var bed = signal.MapItem;
        // Checked again because the success signal also arrives for items that got no indicator.
        if (!CheckIfInteractableFarmWithTouchHold(bed)) return;
        // A bed that is in use gets the explanation only now, at the end of the hold. For an empty
        // one the first FarmZone entry names the farm post to edit, and without such an entry
        // nothing opens.
        if (!CheckIfRelocatableFarm(bed)) _tooltipComponent.AnimateShow("top.tooltip.farm.placement.finishbeforeedit");
        else if (_metaManager.GetMetaDataByType(bed.Definition, MetaType.FarmZone)?.Data.FirstOrDefault() is { } post)
            _popupManager.Show(new FarmEditModePopupData(bed, _buildingInfoManager.GetFarmPostInfo(post)));
    }

    public void OnMapItemHoldCanceled(MapItemHoldCanceledSignal signal) => Clear();
    public void OnMapItemHoldEnded(MapItemHoldEndedSignal signal) => Clear();
    public void OnGroundTouchSuccess(GroundTouchSuccessSignal signal) => Clear();
    public void OnStaticItemTouchSuccess(StaticItemTouchSuccessSignal signal) => Clear();
    public void OnHudTouched(HudTouchUpSignal signal) => Clear();

    /// <summary>Who is asked about gems still sees what they are for.</summary>
    public void OnPopupStateChange(PopupStateChangeSignal signal)
    {
        // The confirmation for gems leaves both the indicator and the bubbles as they are. During
        // an interruption, windows change nothing here.
        if (_isInInterrupt || signal.PopupData?.Name == nameof(GemSpendConfirmationPopup)) return;
        if (signal.PopupData != null) Clear();
        ShowClaimables(signal.PopupData == null);
    }

    public bool CheckIfInteractableFarmWithTouchHold(MapItem itemToCheck) =>
        itemToCheck.Definition.ItemType.IsFarmBuilding() && _mapLoadManager.IsActiveMapBase();

    /// <summary>
    /// Only an empty bed can be moved; the farm model is looked up anew on each call, so the answer
    /// follows its current state.
    /// </summary>
    public bool CheckIfRelocatableFarm(MapItem farmToCheck) => _farmManager.GetFarmModel(farmToCheck.Definition).State == FarmState.Empty;

    public Vector2 GetUISpacePosition(Vector3 worldPosition) =>
        UIUtils.WorldToCanvasPointAnchoredCenter(worldPosition, _cameraController.GetCamera(), CanvasRT.Rect.Size);

    public ClaimableMapItemInteractionUI ShowClaimableMapItemInteractionUI(MapItem mapItem)
    {
        var bubble = ClaimableTemplates.Bubble.Create(CanvasRT);
        bubble.Object.SetActive(_areClaimablesShown);
        _activeClaimableUIDictionary[mapItem] = bubble;
        // The new bubble has to be in the dictionary by then, or it would get no place in the
        // drawing order.
        SortClaimableRects();
        return bubble;
    }

    public void Clear()
    {
        // The indicator may already have been destroyed, which the check for being alive covers;
        // that makes repeated calls harmless.
        _holdInteractionUI.Alive()?.Hide();
        _holdInteractionUI = null;
    }

    public void RemoveClaimableUI(MapItem mapItem)
    {
        // The entry goes even if its bubble is already destroyed, and an item without a bubble is
        // ignored.
        if (_activeClaimableUIDictionary.Remove(mapItem, out var bubble)) bubble.Alive()?.Object.Destroy();
    }

    public void LockInterrupt()
    {
        ShowClaimables(false);
        // From here on OnPopupStateChange returns early, so a closing window cannot bring the
        // bubbles back before UnlockInterrupt.
        _isInInterrupt = true;
    }

    public void UnlockInterrupt()
    {
        ShowClaimables(true);
        _isInInterrupt = false;
    }

    protected override void OnEnable()
    {
        Listen<MapItemTouchSuccessSignal>(OnMapItemTouchSuccess);
        Listen<MapItemHoldStartedSignal>(OnMapItemHoldStarted);
        Listen<MapItemHoldSuccessSignal>(OnMapItemHoldSuccess);
        Listen<MapItemHoldCanceledSignal>(OnMapItemHoldCanceled);
        Listen<MapItemHoldEndedSignal>(OnMapItemHoldEnded);
        Listen<GroundTouchSuccessSignal>(OnGroundTouchSuccess);
        Listen<StaticItemTouchSuccessSignal>(OnStaticItemTouchSuccess);
        Listen<HudTouchUpSignal>(OnHudTouched);
        Listen<PopupStateChangeSignal>(OnPopupStateChange);
    }

    /// <summary>The behaviour that knows what the building asks for. A ruin that is more than a ruin lets the others decide.</summary>
    private BuildingMapItemBehaviour? FindGatekeeper(MapItem item)
    {
        // For a building that can only be restored, the ruin's own behaviour may answer; otherwise
        // it is skipped. The first eligible one in the item's order is taken.
        var isOnlyRestorable = _buildingInfoManager.IsOnlyRestorableBuilding(item.Definition.ItemSubType);
        return item.Behavivours.OfType<BuildingMapItemBehaviour>()
            .FirstOrDefault(behaviour => behaviour.IsEligibleToCheckClickRequirements()
                && (isOnlyRestorable || behaviour is not RestorableItemBehaviour));
    }

    /// <summary>Whether anybody has taken it.</summary>
    private static bool OfferTap(MapItem item) => item.Behavivours.ToList().Exists(behaviour => behaviour.MapItemOnClickHandler());

    /// <summary>
    /// The item must be visible under the clouds, and its first quest requirement must parse to the
    /// constant above. A missing or non-numeric entry counts as not coming soon.
    /// </summary>
    private bool IsComingSoon(MapItemDefinition definition) => _metaManager.HasMetaType(definition, MetaType.VisibleUnderCloud)
        && int.TryParse(
            _metaManager.GetMetaDataByType(definition, MetaType.QuestRequirement)
                ?.Data.FirstOrDefault(), CultureInfo.InvariantCulture, out var quest)
        && quest == ComingSoonQuest;

    private void ShowClaimables(bool isShown)
    {
        _areClaimablesShown = isShown;
        foreach (var bubble in _activeClaimableUIDictionary.Values) bubble.Alive()?.Object.SetActive(isShown);
    }

    /// <summary>What is lower on the screen hangs in front.</summary>
    private void SortClaimableRects()
    {
        // Sorted by place on the canvas. Places must differ: a second bubble at exactly the same
        // point is left out, logged, and not given a new index.
        var ranked = new SortedDictionary<Vector3, Transform>(new Vector3Comparer());
        foreach (var (item, bubble) in _activeClaimableUIDictionary)
        {
            if (!item.IsValidObj() || !bubble.IsAlive()) continue;
            if (!ranked.TryAdd(new(GetUISpacePosition(item.GetUIAnchorPosition()), 0), bubble.Transform))
                LogManager.sendLogWarningEvent(
                    "SortClaimableRects: Item with the same key has already been added.", LogPriority.NORMAL,
                    nameof(BuildingInteractionHandler), nameof(SortClaimableRects));
        }

        // A higher sibling index is drawn later and so in front: bubbles at heights 300, 100 and
        // -50 get 0, 1 and 2.
        foreach (var (rank, bubble) in ranked.Values.Index()) bubble.SiblingIndex = rank;
    }

    /// <summary>The highest place comes first, and of two at the same height the one further right.</summary>
    public sealed class Vector3Comparer : IComparer<Vector3>
    {
        /// <summary>
        /// The operands are swapped to sort downwards. For (10, 50) and (20, 50) the heights are
        /// equal and 20 against 10 gives a positive result, so the second comes first. Z is not
        /// compared, so points that differ only there count as the same key.
        /// </summary>
        public int Compare(Vector3 x, Vector3 y) => x.Y == y.Y ? y.X.CompareTo(x.X) : y.Y.CompareTo(x.Y);
    }
}
