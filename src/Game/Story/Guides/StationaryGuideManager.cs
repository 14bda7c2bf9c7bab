/*
 * Keeps arrows over map items and beside screen buttons, and decides when they may be seen. Many
 * map items can have an arrow, but only that of _caller is switched on: OnLateUpdate picks the
 * item nearest to the middle of the screen once the player has rested long enough, and the next
 * touch clears it. Signals for popups, cutscenes, lessons and guides set flags that IsShown
 * combines, and SetAllActive carries the result to both kinds of arrows. Code that changes a flag
 * or the caller has to run such a pass itself, since OnLateUpdate only moves arrows that are
 * already active.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Pointing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Story.Guides;

/// <inheritdoc cref="IStationaryGuideManager"/>
public sealed class StationaryGuideManager : Component, IStationaryGuideManager, IItemMarker, IInterruptible
{
    /// <summary>Whoever is busy knows what to do.</summary>
    private const float SecondsOfRest = 20;
    private const float SecondsOfRestOfFinders = 40;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly StoryLayers _layers = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly CallsOverItems _callsOverItems = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;

    /// <summary>
    /// An entry can outlast its arrow's object, so loops over these ask IsAlive before they touch
    /// it.
    /// </summary>
    private readonly Dictionary<MapItem, WorldArrowComponent> _arrowComponents = [];
    private readonly Dictionary<Button, UIArrowComponent> _uiArrowComponents = [];
    private bool _isAnyPopupOpen;
    private bool _isScenePlayed;
    private bool _isAnyGuideActive;
    private bool _isLessonOn;
    private bool _isInterrupted;
    private MapItemDefinition? _onlyItem;

    /// <summary>The only one whose arrow is seen, until the next touch.</summary>
    private MapItem? _caller;

    public void AddStationaryGuide(MapItem? mapItem, ITemplate? arrowPrefab = null, Action? onClick = null, Vector3? arrowPos = null)
    {
        if (mapItem == null) return;
        arrowPrefab ??= ArrowTemplates.WorldArrowPrefab;
        // A living arrow of the same template stays as it is, with its old onClick and position.
        // To change those, remove it first.
        if (_arrowComponents.TryGetValue(mapItem, out var present) && present.IsAlive() && present.Object.Name == arrowPrefab.Name) return;
        RemoveStationaryGuide(mapItem);
        if (arrowPrefab is not Template<WorldArrowComponent> arrows)
        {
            LogManager.sendLogErrorEvent(
                "An Error can be exist for arrow prefab", LogPriority.HIGH, nameof(StationaryGuideManager), nameof(AddStationaryGuide),
                new Dictionary<string, object?> { ["Prefab"] = arrowPrefab.Name });
            return;
        }

        var arrow = arrows.Create(_layers.StandingArrows);
        arrow.Init(onClick ?? (() => Tap(mapItem)), arrowPos ?? mapItem.GetUIAnchorPosition());
        _arrowComponents[mapItem] = arrow;
        // Comes after the entry is stored, because MayCall looks for it. A new arrow starts hidden
        // unless its item is already the caller, as when one template replaces another.
        arrow.Object.SetActive(IsShown && MayCall(mapItem));
    }

    public void RemoveStationaryGuide(MapItem mapItem)
    {
        if (_arrowComponents.Remove(mapItem, out var arrow) && arrow.IsAlive()) arrow.Object.Destroy();
    }

    public bool HasStationaryGuide(MapItem mapItem) => _arrowComponents.ContainsKey(mapItem);

    public void AddMarkedItems(List<MapItem> into)
    {
        foreach (var (item, arrow) in _arrowComponents)
            if (arrow.IsAlive() && arrow.Object.ActiveSelf) into.Add(item);
    }

    public void AddStationaryUIGuide(Button button, Quaternion rotation, Vector3 offset)
    {
        if (HasStationaryUIGuide(button)) return;
        var arrow = ArrowTemplates.UIArrowPrefab.Create(_layers.ScreenArrows);
        arrow.Object.SetActive(IsShown);
        arrow.Transform.LocalRotation = rotation;
        // Must come before SetTransformToFollow, whose tween grows the arrow from nothing.
        arrow.Transform.LocalScale = Vector3.Zero;
        arrow.Init(button.Clicked.Invoke);
        arrow.SetTransformToFollow(button.Rect(), new(offset.X, offset.Y));
        _uiArrowComponents[button] = arrow;
    }

    public void RemoveStationaryUIGuide(Button button)
    {
        if (_uiArrowComponents.Remove(button, out var arrow) && arrow.IsAlive()) arrow.Object.Destroy();
    }

    public bool HasStationaryUIGuide(Button button) => _uiArrowComponents.ContainsKey(button);

    public void PointOnlyAt(MapItemDefinition? mapItem)
    {
        _onlyItem = mapItem;
        SetItemArrowsActive(IsShown);
    }

    /// <summary>
    /// Neither call is remembered: the next signal that runs SetAllActive goes by IsShown again.
    /// Even ShowAll shows no map arrow but the caller's.
    /// </summary>
    public void HideAll() => SetAllActive(false);
    public void ShowAll() => SetAllActive(true);

    /// <summary>What they point at is out of sight.</summary>
    public void LockInterrupt() => SetInterrupted(true);
    public void UnlockInterrupt() => SetInterrupted(false);

    /// <summary>What a tap on an arrow usually does, also on one that leads the player there: it counts as one on the item.</summary>
    public void Tap(MapItem mapItem)
    {
        if (!mapItem.IsThere) return;
        _screenInteractionHandler.DiscardInteraction();
        _itemTaps.Tap(mapItem);
    }

    protected override void OnEnable()
    {
        Listen<AnyScreenInteractionSignal>(() => Call(null)); // the arrow itself has heard the touch before
        Listen<TutorialStepStartedSignal>(() => LetLessonPoint(true));
        Listen<TutorialStepEndedSignal>(() => LetLessonPoint(false));
        Listen<PopupStateChangeSignal>(OnPopupStateChangedSignal);
        Listen<CutscenePlayStartedSignal>(() => LetScenePlay(true));
        Listen<CutscenePlayFinishedSignal>(() => LetScenePlay(false));
        Listen<GuideStartedSignal>(() => Rest(true));
        Listen<GuideResetSignal>(() => Rest(false));
        // A lock can fall on the caller or leave it at any time, so both bins run the item pass
        // again. OnDisable has to remove the same listeners from the same bins.
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().AddLockBinUpdatedListener(OnItemsLocked);
        _mapInteractionManager.GetMapItemInteractionsReverseLockBin().AddLockBinUpdatedListener(OnItemsLocked);
    }

    protected override void OnDisable()
    {
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().RemoveLockBinUpdatedListener(OnItemsLocked);
        _mapInteractionManager.GetMapItemInteractionsReverseLockBin().RemoveLockBinUpdatedListener(OnItemsLocked);
    }

    protected override void OnLateUpdate()
    {
        // A caller that may still call is kept, even if another item comes nearer to the middle.
        // Once it is locked or loses its arrow, the search starts again, without a new wait if the
        // player is still at rest.
        if (IsShown && (_caller == null || !MayCall(_caller))
            && _restingPlayer.HasRestedFor(_restingPlayer.IsFinder ? SecondsOfRestOfFinders : SecondsOfRest)) Call(FindNearest());
        foreach (var (item, arrow) in _arrowComponents)
            if (arrow.IsAlive() && arrow.Object.ActiveSelf)
                arrow.Follow(_cameraController.GetCamera(), _layers.StandingArrows.Rect.Size, _hudRoom, _callsOverItems.HeightOver(item));
    }

    private void Call(MapItem? item)
    {
        // OnLateUpdate can come here each frame with null when nothing qualifies, and this spares
        // the pass over the arrows. _caller is set before that pass because MayCall compares with
        // it.
        if (_caller == item) return;
        _caller = item;
        SetItemArrowsActive(IsShown);
    }

    /// <summary>To the middle of the screen, and on it.</summary>
    private MapItem? FindNearest()
    {
        // Distance is the larger of the two shares of the screen by which an item lies off the
        // middle, and 0.5 is the edge. On 1000 by 800 pixels an item at (700, 200) is at (0.7,
        // 0.25), so 0.2 and 0.25 off, and counts as 0.25. One at (1100, 400) counts as 0.6 and is
        // passed over. If nothing is below 0.5 the result is null.
        var (camera, nearest, least) = (_cameraController.GetCamera(), (MapItem?)null, 0.5f);
        foreach (var (item, arrow) in _arrowComponents)
        {
            if (!arrow.IsAlive() || !MayBeCalled(item)) continue;
            var way = Vector2.Abs((camera.WorldToScreen(item.GetRectCenterWorldPosition()) / camera.PixelSize) - new Vector2(0.5f));
            if (Math.Max(way.X, way.Y) is var distance && distance < least) (nearest, least) = (item, distance);
        }

        return nearest;
    }

    /// <summary>
    /// _isInterrupted isn't part of this because it concerns map items only: MayBeCalled asks for
    /// it, and screen arrows stay.
    /// </summary>
    private bool IsShown => !_isAnyPopupOpen && !_isScenePlayed && !_isAnyGuideActive && !_isLessonOn;

    private void OnPopupStateChangedSignal(PopupStateChangeSignal signal)
    {
        // While others wait in the queue, a closed popup doesn't bring the arrows back between the
        // two.
        _isAnyPopupOpen = signal.PopupData != null || !_popupManager.IsQueueEmpty();
        SetAllActive(IsShown);
    }

    private void LetScenePlay(bool isScenePlayed)
    {
        _isScenePlayed = isScenePlayed;
        SetAllActive(IsShown);
    }

    private void Rest(bool isAnyGuideActive)
    {
        _isAnyGuideActive = isAnyGuideActive;
        SetAllActive(IsShown);
    }

    private void SetInterrupted(bool isInterrupted)
    {
        _isInterrupted = isInterrupted;
        SetItemArrowsActive(IsShown);
    }

    /// <summary>One pointer is enough.</summary>
    private void LetLessonPoint(bool isLessonOn)
    {
        _isLessonOn = isLessonOn;
        SetAllActive(IsShown);
    }

    /// <summary>Somebody wants something else first.</summary>
    private void OnItemsLocked(bool isLocked) => SetItemArrowsActive(IsShown);

    /// <summary>
    /// Map arrows must also pass MayCall, while screen arrows follow isActive alone. So true also
    /// brings back a screen arrow that hid itself when clicked.
    /// </summary>
    private void SetAllActive(bool isActive)
    {
        SetItemArrowsActive(isActive);
        foreach (var arrow in _uiArrowComponents.Values)
            if (arrow.IsAlive()) arrow.Object.SetActive(isActive);
    }

    private void SetItemArrowsActive(bool isActive)
    {
        foreach (var (item, arrow) in _arrowComponents)
            if (arrow.IsAlive()) arrow.Object.SetActive(isActive && MayCall(item));
    }

    /// <summary>
    /// _caller isn't cleared when its arrow is removed. The look into the dictionary makes such a
    /// caller fail, so that OnLateUpdate seeks another.
    /// </summary>
    private bool MayCall(MapItem item) => item == _caller && _arrowComponents.ContainsKey(item) && MayBeCalled(item);

    private bool MayBeCalled(MapItem item) =>
        item.IsThere && !_isInterrupted && !_mapInteractionManager.IsMapItemLocked(item)
            && (_onlyItem == null || item.Definition == _onlyItem);
}
