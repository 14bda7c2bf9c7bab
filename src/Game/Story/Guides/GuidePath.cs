using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// The way through fog and thicket: first the player sees where it leads, then what to clear first. It grows shorter as they clear it,
/// and ends when they go elsewhere. A goal that lies in the open needs no pointer: it would hide where the work starts.
/// </summary>
public sealed class GuidePath : Component
{
    private const float WAIT_DURATION_PER_DOT = 0.1f;
    private const float CAMERA_ZOOM_NORMALIZED = 0.5f;
    private const float CAMERA_MOVE_DURATION = 1;
    private const float FarAway = 12;

    /// <summary>In cells of the way. Beyond them the view comes to rest where the work starts, and not halfway.</summary>
    private const int LongWay = 15;
    private const float FarFromCamera = 25;

    /// <summary>In cells. Pointers that stand nearer hide one another.</summary>
    private const float PointerRoom = 12;

    /// <summary>In cells. The picture of a goal that is nearer to the work hides it, and isn't needed.</summary>
    private const float GoalRoom = 7;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly GuidePictures _pictures = null!;
    [Inject] private readonly StoryLayers _layers = null!;
    [Inject] private readonly RevealPathSearcher _revealPathSearcher = null!;
    [Inject] private readonly QuestRestrictionsDisabledPathSearcher _questRestrictionsDisabledPathSearcher = null!;
    [Inject] private readonly IQuestRequirementSearcher _questRequirementSearcher = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _basicMapItemInteractionHandler = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly GoalView _goalView = null!;

    private IReadOnlyList<Vector2I> _activePath = [];
    private MapItem? _activePathFirstItem;
    private Routine? _clearWorldPointerRoutine;
    private Action? _onOpened;
    private Routine? _nextView;

    /// <summary>There is a way to be cleared, or its goal to be shown.</summary>
    public bool IsPathActive() => _activePath.Count > 0 || _nextView is { IsRunning: true };

    /// <summary>This building must be mended first, or nobody gets to where the player is led.</summary>
    public MapItem? Obstacle { get; private set; }

    public MapItem? GetPathFirstItem() => _activePathFirstItem;

    /// <summary>Whoever turns to it clears the way.</summary>
    public bool IsFirstMapItemOnPath(MapItemDefinition definition) => (_activePathFirstItem ?? Obstacle)?.Definition == definition;

    /// <param name="destination">Where it leads.</param>
    /// <param name="placePointer">A pointer stands at its end.</param>
    /// <param name="onOpened">The whole way is cleared.</param>
    public void ShowPath(Vector2I destination, bool placePointer, Action onOpened)
    {
        Reset();
        _onOpened = onOpened;
        Show(_revealPathSearcher.FindPath(destination).Path, destination, placePointer);
    }

    /// <summary>
    /// To the first item, or to another one near the camera if there is a way to both and that one is shorter. For a moment others are
    /// shown, too, where there is room.
    /// </summary>
    public void ShowPath(IReadOnlyList<MapItemDefinition> mapItems, float clearUnfocusedPointerDuration, Action onOpened)
    {
        Reset();
        _onOpened = onOpened;
        var camera = _cameraController.CameraPositionController.GetCellPosition();
        var destination = mapItems[0].Rect.Position;
        var path = _revealPathSearcher.FindPath(destination).Path;
        foreach (var cell in mapItems.Skip(1).Select(item => item.Rect.Position).Where(cell => Distance(cell, camera) <= FarFromCamera))
        {
            if (_revealPathSearcher.FindPath(cell).Path is { Count: > 0 } other && other.Count < path.Count)
                (path, destination) = (other, cell);
        }

        Show(path, destination, placePointer: false);
        var kept = WantsPointer(destination) ? _pictures.PlaceWorldPointer(destination) : null;
        var taken = new List<Vector2I> { destination };
        foreach (var cell in mapItems.Select(item => item.Rect.Position))
        {
            if (_cloudManager.IsClearPosition(cell) || taken.Exists(other => Distance(other, cell) < PointerRoom)) continue;
            taken.Add(cell);
            _pictures.PlaceWorldPointer(cell);
        }

        _clearWorldPointerRoutine = this.CallAfterNSecond(clearUnfocusedPointerDuration, () => _pictures.ClearPassingPointers(kept));
    }

    /// <summary>Names the quest that must be played before the way there opens. False: none holds it back.</summary>
    public bool TryShowQuestHintInPath(Vector2I target, MapItemDefinition? touched = null)
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } map) return false;
        var quests = _questRestrictionsDisabledPathSearcher.FindPath(target).Path.Append(target)
            .Select(cell => _metaManager.GetUnreachedQuestIdsForMapItem(map, cell)).FirstOrDefault(quests => quests.Count > 0);
        if (quests == null) return false;
        _questRequirementSearcher.HintPreviousQuest(quests[0], map, touched);
        return true;
    }

    /// <summary>
    /// Nothing on the way can be cleared, but a broken bridge, a hedge or ice lies across it: the player is told, and shown where.
    /// </summary>
    /// <param name="path">From the reachable side on.</param>
    /// <returns>False: there is something to be cleared, or nothing at all.</returns>
    public bool TryShowShutCrossing(IReadOnlyList<Vector2I> path)
    {
        var items = path.Select(_mapLoadManager.ItemAt).OfType<MapItem>().ToList();
        if (items.Exists(CanBeCleared)) return false;
        if (items.Find(item => IsMapItemAvailable(item) && IsShutCrossing(item.Definition))?.Definition is not { } crossing) return false;
        _questRequirementSearcher.SayNotYet(crossing, "tooltip.way.shut");
        if (!_goalView.IsInSight(crossing.GetRectCenterWorldPosition())) _pictures.PlacePassingSignpost(crossing);
        return true;
    }

    public void Reset()
    {
        _activePath = [];
        _activePathFirstItem = null;
        Obstacle = null;
        _onOpened = null;
        _nextView?.Stop();
        _clearWorldPointerRoutine?.Stop();
        _layers.PathDots.Clear();
        _pictures.ClearOtherWorldPointers(null);
    }

    /// <summary>The last item of the way that somebody can reach and clear now.</summary>
    /// <param name="path">From the reachable side to the destination.</param>
    /// <param name="dotStartIndex">Where it stands on the way; 0 if there is none.</param>
    /// <param name="searchStartIndex">Where to begin.</param>
    public void SetFirstItemOnPath(IReadOnlyList<Vector2I> path, out int dotStartIndex, int searchStartIndex = 0) =>
        (_activePathFirstItem, dotStartIndex) = FindFirstItem(path, searchStartIndex);

    /// <summary>With what somebody begins who wants to get there. None: nothing is in the way, or nothing can be done about it.</summary>
    public MapItem? FindFirstItemOnWayTo(Vector2I destination) => FindFirstItem(_revealPathSearcher.FindPath(destination).Path, 0).Item;

    /// <summary>
    /// The story allows it, and people can get there. What designers keep from the player for good counts whatever the story says: so this
    /// is on purpose not <see cref="MetaManager.IsHeldBack"/>.
    /// </summary>
    public bool IsMapItemAvailable(MapItem mapItem)
    {
        var definition = mapItem.Definition;
        return (_metaManager.HasMetaType(definition, MetaType.NotInteractable)
            || !_metaManager.IsMapItemInteractionLockedByQuests(definition))
            && _navigationManager.CanReachOnceCalculated(definition);
    }

    /// <summary>Level, story and way allow it, whatever it costs. Whether it can be touched is another question.</summary>
    public bool CanBeCleared(MapItem item) =>
        item.Definition.ItemType.IsBasicMapItem() && IsMapItemAvailable(item) && CanBeWorkedOn(item.Definition);

    protected override void OnCreate() => Listen<CloudRefreshMapItemsEndSignal>(OnCloudsRefreshMapItems);

    private void OnCloudsRefreshMapItems()
    {
        if (_activePathFirstItem is { } first && _mapLoadManager.ItemAt(first.Definition.Rect.Position) != first) ClearSubPath();
    }

    private (MapItem? Item, int Index) FindFirstItem(IReadOnlyList<Vector2I> path, int searchStartIndex)
    {
        var start = searchStartIndex < path.Count ? searchStartIndex : 0;
        for (var i = path.Count - 1; i >= start; i--)
            if (_mapLoadManager.ItemAt(path[i]) is { } item && IsMapItemAvailable(item) && CanBeWorkedOn(item.Definition)) return (item, i);
        return (null, 0);
    }

    private bool WantsPointer(Vector2I goal) => !_cloudManager.IsClearPosition(goal)
        && (_activePathFirstItem == null || Distance(_activePathFirstItem.Definition.Rect.Position, goal) > GoalRoom);

    private void Show(IReadOnlyList<Vector2I> path, Vector2I destination, bool placePointer)
    {
        if (path.Count == 0)
        {
            var onOpened = _onOpened;
            var isLed = _goalView.Travel(() => _cameraController.MoveAndNormalizedZoom(
                destination, CAMERA_MOVE_DURATION, CAMERA_ZOOM_NORMALIZED, () =>
                {
                    if (_onOpened == onOpened) TryShowQuestHintInPath(destination); // else they have turned to something else
                }));
            if (placePointer || !isLed) _pictures.PlaceWorldPointer(destination);
            return;
        }

        _activePath = path;
        SetFirstItemOnPath(path, out var first);
        var building = _activePathFirstItem;
        TryIndicateFirstPathItem(_goalView.IsAsked, out var endPath);
        if (endPath)
        {
            PointAt(building!); // it may have nothing to say, or stand out of sight
            return;
        }

        if (!_goalView.Travel(() => MoveCamera(path, first, destination))) ShowWayTo(_activePathFirstItem);
        if (placePointer && WantsPointer(destination)) _pictures.PlaceWorldPointer(destination);
        if (_activePathFirstItem != null) AnimatePath(first);
    }

    /// <summary>To the destination, and back to where the work starts.</summary>
    private void MoveCamera(IReadOnlyList<Vector2I> path, int first, Vector2I destination)
    {
        var start = path[first];
        var isLong = first + LongWay < path.Count;
        var farthest = isLong ? Towards(start, destination, 0.9f) : destination;
        var settled = isLong
            ? Towards(start, path[first + LongWay], 0.15f)
            : new((destination.X + start.X) / 2, (destination.Y + start.Y) / 2);
        var distance = Distance(start, destination);
        var seconds = distance switch { <= 50 => 1, <= 75 => 1.15f, <= 100 => 1.25f, _ => 1.35f };
        if (distance > FarAway) _cameraController.MoveAndZoom(farthest, seconds, ZoomFor(distance), Settle);
        else Settle();

        void Settle() => _cameraController.MoveAndNormalizedZoom(settled, seconds, CAMERA_ZOOM_NORMALIZED, null);
    }

    private float ZoomFor(float distance)
    {
        var (near, far) =
            (_cameraController.CameraZoomController.zoomHardLimits.X, _cameraController.CameraZoomController.zoomHardLimits.Y);
        return distance switch { < 35 => (near + far) * 0.5f, < 60 => (near + far) / 1.5f, < 100 => far, _ => far * 1.25f };
    }

    /// <summary>Every second cell gets a dot, from the far end on. There is none on the goal itself, where it would lead nowhere.</summary>
    private void AnimatePath(int first)
    {
        var (order, goal) = (0, _mapLoadManager.ItemAt(_activePath[^1]));
        var last = _activePath.Count - 3;
        for (var i = last - ((last - first) % 2); i >= first; i -= 2)
        {
            var cell = _activePath[i];
            if (_activePathFirstItem!.ContainsPosition(cell) || goal?.ContainsPosition(cell) == true) continue;
            var place = cell.ToVector2();
            if (i > first && i < last) place = (0.2f * place) + (0.4f * (_activePath[i - 1] + _activePath[i + 1]).ToVector2());
            _layers.PathDots.Add(cell, new Vector3(place.X, 0, place.Y) + MapConstants.TileCenterMargin, ++order * WAIT_DURATION_PER_DOT);
        }
    }

    /// <summary>The player taps it themselves, when they like.</summary>
    private void PointAt(MapItem building)
    {
        Reset();
        Obstacle = building;
        _pictures.SetWorldArrow(building.GetUIAnchorPosition(), building);
    }

    private void ShowWayTo(MapItem? item)
    {
        if (item != null) _pictures.PlaceSignpost(item.Definition);
    }

    /// <param name="isAsked">The player has asked for the way just now. Nobody else wants a window to open.</param>
    /// <param name="endPath">A building stands in the way.</param>
    private void TryIndicateFirstPathItem(bool isAsked, out bool endPath)
    {
        endPath = false;
        if (_activePathFirstItem is not { } item || _mapInteractionManager.IsMapItemLocked(item)) return;
        if (item.Definition.ItemType.IsBasicMapItem())
        {
            _basicMapItemInteractionHandler.ShowFocusedBasicMapItemUI(item); // no other: energy spent beside the way leads nowhere
            return;
        }

        (endPath, Obstacle) = (true, item);
        if (isAsked) _signalBus.Fire(new MapItemTouchSuccessSignal(item));
    }

    /// <summary>The next piece is clear: its dots go, and what comes now is marked.</summary>
    private void ClearSubPath()
    {
        if (_activePath.Count <= 1 || _layers.PathDots.Count < 2 || _cloudManager.IsClearPosition(_activePath[^1]))
        {
            var onOpened = _onOpened;
            Reset();
            _nextView = _restingPlayer.Await(() => _goalView.ShowUnasked(() => onOpened?.Invoke()));
            return;
        }

        SetFirstItemOnPath(_activePath, out var first);
        if (!WantsPointer(_activePath[^1])) _pictures.ClearOtherWorldPointers(null);
        TryIndicateFirstPathItem(isAsked: false, out var endPath);
        if (endPath)
        {
            _goalView.ShowUnasked(() => PointAt(_activePathFirstItem!));
            return;
        }
        if (_activePathFirstItem == null)
        {
            Reset();
            return;
        }

        ShowWayTo(_activePathFirstItem);
        var order = 0;
        for (var i = 0; i <= first; i++)
            if (_layers.PathDots.Remove(_activePath[i], order * 0.025f)) order++;
    }

    /// <summary>
    /// A ruin counts as work on the way only from the level after the one that opens it, though it can be mended before. So this is on
    /// purpose not <see cref="IRestorationManager.IsUnlocked"/>.
    /// </summary>
    private bool CanBeWorkedOn(MapItemDefinition definition) => definition.ItemType.IsBasicMapItem()
        ? _requirementChecker.IsSearchItemRequirementReady(definition)
        : !_restorationManager.IsWhole(definition)
            && _restorationManager.GetRestorableBuildingInfo(definition) is { } info && info.UnlockLevel < _levelManager.GetLevel();

    private bool IsShutCrossing(MapItemDefinition item) => item.IsNavigatable
        && !item.ItemType.IsBasicMapItem() && !item.ItemType.IsTimerMapItem()
        && !_navigationManager.IsCellInNavGroup(item.MapIndex, item.Rect.Position, NavigationGroupType.Reachable, allowDirtiedMap: false);

    private static Vector2I Towards(Vector2I from, Vector2I to, float share) =>
        new((int)MathF.Round(from.X + (share * (to.X - from.X))), (int)MathF.Round(from.Y + (share * (to.Y - from.Y))));

    private static float Distance(Vector2I a, Vector2I b) => Vector2.Distance(a.ToVector2(), b.ToVector2());
}
