using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Pointing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.RemoteItems;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// What guides draw with: one arrow over the map, one beside a button, and pointers over the fog. A new arrow takes the place of all
/// that was there.
/// </summary>
public sealed class GuidePictures : Component, IItemMarker, IInterruptible
{
    private const float CameraZoom = 0.5f;

    /// <summary>Guides begin anew with many a click. The same signpost in the same place is no news.</summary>
    private const float SecondsToForget = 1;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly StoryLayers _layers = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly CallsOverItems _callsOverItems = null!;
    [Inject] private readonly ItemPortraits _itemPortraits = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly StationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _basicMapItemInteractionHandler = null!;

    private readonly List<WorldArrowComponent> _worldPointers = [];
    private MapItem? _itemWithArrow;
    private WorldArrowComponent? _signpost;
    private MapItemDefinition? _goalOfSignpost;
    private double _signpostSeenAt = double.NegativeInfinity;
    private bool _isSignpostPassing;

    /// <summary>The one over a place that the player is led to. Pointers at what lies in the fog don't count.</summary>
    public WorldArrowComponent? WorldArrow { get; private set; }

    /// <summary>The one beside a button; none: no button is pointed at.</summary>
    public UIArrowComponent? UIArrow { get; private set; }

    /// <summary>Something is pointed at.</summary>
    public bool IsAnyShown => WorldArrow.IsAlive() || UIArrow.IsAlive() || _worldPointers.Exists(pointer => pointer.IsAlive());

    /// <summary>
    /// The button of the signpost. None: there is no signpost, or it can't be seen, as while its goal is in sight or the mouse points at
    /// its place.
    /// </summary>
    public RectTransform? Signpost =>
        _signpost.Alive() is { Object.ActiveInHierarchy: true, Transform.LocalScale.X: > 0 } signpost ? signpost.Button.Rect() : null;

    /// <summary>An arrow over a place of the map; the camera comes along. If nobody has asked for that, a signpost shows the way.</summary>
    /// <param name="worldPosition">The place.</param>
    /// <param name="item">What the signpost leads to. None: there is no signpost.</param>
    /// <param name="onArrowClickCallback">A tap on the arrow.</param>
    public WorldArrowComponent SetWorldArrow(Vector3 worldPosition, MapItemDefinition? item = null, Action? onArrowClickCallback = null)
    {
        var arrow = ShowArrow(worldPosition, onArrowClickCallback);
        var isSeen = _goalView.MoveTo(_cameraController.GetProjectionOntoMapItemGrid(worldPosition), CameraZoom);
        if (!isSeen && item != null) PlaceSignpost(item);
        return arrow;
    }

    /// <summary>An arrow over an item. A tap on it counts as a tap on the item.</summary>
    public void SetWorldArrow(Vector3 worldPosition, MapItem mapItem)
    {
        _stationaryGuideManager.RemoveStationaryGuide(mapItem);
        ShowArrow(worldPosition, () => _stationaryGuideManager.Tap(mapItem));
        _itemWithArrow = mapItem;
        if (!_goalView.MoveTo(mapItem, CameraZoom)) PlaceSignpost(mapItem.Definition);
    }

    public void AddMarkedItems(List<MapItem> into)
    {
        if (_itemWithArrow != null) into.Add(_itemWithArrow);
    }

    /// <summary>The bubble of an item that can be cleared.</summary>
    public void SetMapItemInfoUI(MapItem mapItem)
    {
        LookAt(mapItem);
        if (!_stationaryGuideManager.HasStationaryGuide(mapItem)) _basicMapItemInteractionHandler.ShowFocusedBasicMapItemUI(mapItem);
    }

    /// <summary>The camera goes there, as near as it is. If nobody has asked for that, a signpost shows the way.</summary>
    public void LookAt(MapItem mapItem)
    {
        if (!_goalView.MoveTo(mapItem)) PlaceSignpost(mapItem.Definition);
    }

    /// <summary>Shows the way to something out of sight, which the player may follow or not. There is only one.</summary>
    /// <param name="item">What it leads to.</param>
    /// <param name="onArrival">What the player has come for.</param>
    /// <returns>False if a guide has placed it before, or there is no picture of the thing.</returns>
    public bool PlaceSignpost(MapItemDefinition item, Action? onArrival = null)
    {
        var wasPassing = _isSignpostPassing;
        _isSignpostPassing = false;
        if (item == _goalOfSignpost && _signpost.IsAlive()) return wasPassing; // it belongs to whoever asks now
        RemoveSignpost(_goalOfSignpost);
        var goal = item.GetRectCenterWorldPosition();
        if (_itemPortraits.Find(item) is not { } portrait) return false;
        var isKnown = item == _goalOfSignpost && Time.UnscaledNow < _signpostSeenAt + SecondsToForget;
        _goalOfSignpost = item;
        _signpost = Place(goal, portrait, ArrowTemplates.Signpost, () => _goalView.Go(goal, onArrival: onArrival));
        _signpost.Thing = item;
        if (isKnown) _signpost.MarkKnown();
        return true;
    }

    /// <summary>
    /// The same where no guide takes it away: it goes once the player has seen its goal, or with their next touch on the map. It comes when
    /// everybody has heard of the present one, since a guide that leads elsewhere ends with that, and takes all signposts away.
    /// </summary>
    public void PlacePassingSignpost(MapItemDefinition item, Action? onArrival = null) =>
        Tween.Delay(0, () => _isSignpostPassing = PlaceSignpost(item, onArrival)).On(this);

    /// <summary>Only if it still points there.</summary>
    public void RemoveSignpost(MapItemDefinition? item)
    {
        if (item == _goalOfSignpost) ClearWorldPointers(pointer => pointer == _signpost);
    }

    /// <param name="target">A button; the arrow goes along with it.</param>
    /// <param name="rotation">In degrees. Unturned it points down.</param>
    /// <param name="offset">From the middle of the button, as a share of its size.</param>
    /// <param name="onClick">A tap on the arrow.</param>
    public void SetUIArrow(RectTransform target, float rotation, Vector2 offset, Action onClick)
    {
        ClearObjects();
        var window = target.Object.GetAbove<BasePopup>(); // windows lie over the arrows of the screen
        UIArrow = ArrowTemplates.UIArrowPrefab.Create(window?.Transform ?? _layers.ScreenArrows);
        UIArrow.Transform.LocalEulerAngles = new(0, 0, rotation);
        UIArrow.Transform.LocalScale = Vector3.Zero;
        UIArrow.Init(onClick);
        UIArrow.SetTransformToFollow(target, offset);
    }

    /// <summary>Each thing has one at most, beside the signpost. A tap on it asks why nobody gets there.</summary>
    public WorldArrowComponent PlaceWorldPointer(MapItemDefinition definition)
    {
        if (_worldPointers.Find(placed => placed.Thing == definition && placed != _signpost) is { } present) return present;
        var pointer = Place(definition.GetRectCenterWorldPosition(), _itemPortraits.Find(definition),
            onClick: () => _signalBus.Fire(new UnreachableItemTouchedSignal(definition)));
        pointer.Thing = definition;
        return pointer;
    }

    /// <summary>Over the item that covers the cell, if there is one.</summary>
    public WorldArrowComponent PlaceWorldPointer(Vector2I gridPos) =>
        _mapPlacementDataManager.GetActiveMapDataModel()?.MapItemDefinitionsByRectPositions.GetValueOrDefault(gridPos) is { } item
            ? PlaceWorldPointer(item)
            : Place(CellPlaces.CenterOf(gridPos), null);

    public void ClearOtherWorldPointers(WorldArrowComponent? excludedWorldPointer) =>
        ClearWorldPointers(pointer => pointer != excludedWorldPointer);

    /// <summary>They have shown for a moment what else there is. The signpost still says where to begin.</summary>
    /// <param name="kept">Over the goal; none: it has no pointer.</param>
    public void ClearPassingPointers(WorldArrowComponent? kept) => ClearWorldPointers(pointer => pointer != kept && pointer != _signpost);

    public void ClearObjects()
    {
        if (WorldArrow.IsAlive()) WorldArrow.Object.Destroy();
        (WorldArrow, _itemWithArrow) = (null, null);
        ClearUIArrow();
        ClearOtherWorldPointers(null);
    }

    public void ClearUIArrow()
    {
        if (UIArrow.IsAlive()) UIArrow.Object.Destroy();
        UIArrow = null;
    }

    /// <summary>They would hang over what is played now. Whoever comes back to the island looks round anew.</summary>
    public void LockInterrupt()
    {
        ClearOtherWorldPointers(null);
        ShowOverMap(false);
    }

    public void UnlockInterrupt() => ShowOverMap(true);

    protected override void OnCreate()
    {
        Listen<AlteredMapItemStateChangedSignal>(signal => ForgetPictureOf(signal.Id));
        Listen<MapItemRemoveProcessEndedSignal>(OnMapItemRemoved);
        Listen<MapUnloadingStartedSignal>(() => ClearOtherWorldPointers(null)); // no guide need have brought them
        Listen<GroundTouchSuccessSignal>(RemovePassingSignpost);
        Listen<MapItemTouchSuccessSignal>(RemovePassingSignpost);
    }

    private void RemovePassingSignpost()
    {
        if (_isSignpostPassing) RemoveSignpost(_goalOfSignpost);
    }

    private void OnMapItemRemoved(MapItemRemoveProcessEndedSignal signal)
    {
        if (signal.IsCompletelyRemoved) ForgetPictureOf(signal.MapItem.Definition.Id);
    }

    /// <summary>Guides go on meanwhile: the last goods from the island still fly to the player, and lead on to the next ones.</summary>
    private void ShowOverMap(bool isShown)
    {
        _layers.Arrows.Object.SetActive(isShown);
        _layers.PathDots.Object.SetActive(isShown);
    }

    /// <summary>It doesn't look like that any more, or is gone.</summary>
    private void ForgetPictureOf(string? id) => ClearWorldPointers(pointer => pointer.Thing is { } thing && thing.Id == id);

    protected override void OnLateUpdate()
    {
        if (WorldArrow.IsAlive()) Follow(WorldArrow, _callsOverItems.HeightOver(_itemWithArrow));
        if (_signpost.IsAlive())
        {
            _signpost.IsGoalInSight = _goalView.IsInSight(_goalOfSignpost!.GetRectCenterWorldPosition());
            if (Signpost != null) _signpostSeenAt = Time.UnscaledNow;
            if (_signpost.IsGoalInSight) RemovePassingSignpost();
        }

        foreach (var pointer in _worldPointers)
            if (pointer.IsAlive()) Follow(pointer);
        foreach (var pointer in _worldPointers)
            if (pointer.IsAlive() && pointer.Tail != null && pointer != _signpost) MakeWayForSignpost(pointer);
    }

    private void MakeWayForSignpost(WorldArrowComponent pointer) => pointer.Transform.LocalScale =
        Signpost != null && pointer.LiesOn(_signpost!) ? Vector3.Zero : Vector3.One;

    private void ClearWorldPointers(Predicate<WorldArrowComponent> isLeaving)
    {
        foreach (var pointer in _worldPointers)
            if (isLeaving(pointer) && pointer.IsAlive()) pointer.Object.Destroy();
        _worldPointers.RemoveAll(isLeaving);

        // It counts as alive until the frame ends, and a guide that begins anew asks for the same one at once.
        if (_signpost != null && !_worldPointers.Contains(_signpost)) _signpost = null;
    }

    private WorldArrowComponent ShowArrow(Vector3 place, Action? onClick)
    {
        ClearObjects();
        return WorldArrow = NewArrow(place, onClick);
    }

    private WorldArrowComponent Place(Vector3 place, Sprite? goal, Template<WorldArrowComponent>? template = null, Action? onClick = null)
    {
        template ??= goal == null ? ArrowTemplates.WorldArrowPrefab : ArrowTemplates.WorldPointerPrefab;
        var pointer = NewArrow(place, onClick, template);
        if (pointer.Goal != null) pointer.Goal.Sprite = goal;
        _worldPointers.Add(pointer);
        if (_signpost.IsAlive()) _signpost.Transform.MoveToFront(); // of all pointers only a signpost leads somewhere
        return pointer;
    }

    private WorldArrowComponent NewArrow(Vector3 place, Action? onClick, Template<WorldArrowComponent>? template = null)
    {
        var arrow = (template ?? ArrowTemplates.WorldArrowPrefab).Create(_layers.Arrows);
        arrow.Init(onClick, place);
        Follow(arrow);
        return arrow;
    }

    private void Follow(WorldArrowComponent arrow, float lift = 0) =>
        arrow.Follow(_cameraController.GetCamera(), _layers.Arrows.Rect.Size, _hudRoom, lift);
}
