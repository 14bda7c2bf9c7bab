/*
 * Decides when the fog is sorted anew and when the result is shown, and answers what lies under
 * it. BuildCloudPositions works out the active map's CloudsModel through CloudBuild, at once or in
 * slices; the refresh methods then bring items and clouds in line with it through ItemUncovering
 * and CloudsController. Requests for a sliced refresh queue up, and EndRefresh starts the next.
 * Two flags keep a sliced build and a sliced refresh from running into each other. The start of an
 * expedition change stops both and drops the queue.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Groups;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clouds;

/// <inheritdoc cref="ICloudManager"/>
public sealed class MainCloudManager : Component, ICloudManager
{
    [Inject] private readonly CloudsController _cloudsController = null!;
    [Inject] private readonly ItemUncovering _itemUncovering = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapInPlay _inPlay = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly MainNavGroupController _navGroupController = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly Queue<RefreshCommand> _refreshCommands = [];
    private Routine? _buildRoutine;
    private Routine? _refreshRoutine;
    /// <summary>
    /// Set until the fog's transition has ended, which is longer than the refresh routine itself
    /// runs. While it is set, no other command leaves the queue.
    /// </summary>
    private RefreshCommand? _activeRefresh;
    /// <summary>
    /// Raised only by a build in slices. One that runs at once is over before anybody could ask.
    /// </summary>
    private bool _buildingCloudPositions;
    private bool _refreshingComponents;

    /// <summary>Never equal to another one, even if nobody waits for either.</summary>
    private sealed class RefreshCommand(Action? animateComplete, Action? checkMapItemsComplete)
    {
        public Action? AnimateComplete { get; } = animateComplete;
        public Action? CheckMapItemsComplete { get; } = checkMapItemsComplete;
    }

    public IReadOnlyList<RectI> OpenAreas => _cloudsController.OpenAreas;
    public IReadOnlyList<RectI> OpenLand => _cloudsController.OpenLand;
    public bool IsLifted => _cloudsController.IsLifted;
    public bool IsAnyCalculationProcessing => _buildingCloudPositions || _refreshingComponents || _refreshCommands.Count > 0;

    /// <summary>
    /// A new build replaces one that is still going on, so two never work on the model side by
    /// side.
    /// </summary>
    public void BuildCloudPositions(bool asyncWaitNavigationCalculations)
    {
        StopBuild();
        if (asyncWaitNavigationCalculations) _buildRoutine = StartRoutine(BuildInSlices());
        else BuildNow();
    }

    public void InitClouds(Color cloudTint) => _cloudsController.InitAll(cloudTint);

    public void RefreshComponents(Action? onComplete = null)
    {
        // A sliced build may be half done. It is replaced by one that ends before this returns, so
        // that items and clouds are shown from finished positions.
        if (_buildingCloudPositions) BuildCloudPositions(asyncWaitNavigationCalculations: false);
        _itemUncovering.RefreshNow();
        _cloudsController.UpdateAll();
        _cloudsController.AnimateTransition(onComplete, unionCallback: false);
    }

    public void RefreshComponentsAsync(Action? animateComplete = null, Action? checkMapItemsComplete = null)
    {
        _refreshCommands.Enqueue(new(animateComplete, checkMapItemsComplete));
        StartNextRefresh();
    }

    public void LiftForGood(float seconds, Action onComplete)
    {
        _cloudsController.LiftForGood();
        _cloudsController.AnimateTransition(onComplete, unionCallback: false, seconds);
    }

    /// <summary>Somebody may have cleared something after the journey had begun. What goes on with that would miss the map.</summary>
    public void Clear()
    {
        StopAll();
        _cloudsController.Clear();
    }

    public void RefreshForcedHiddenPositions(UnifiedMapDataModel mapDataModel)
    {
        var mapIndex = mapDataModel.MapDefinitionsRawData.Index;
        // Must be read before the next line, which creates the model and would make every call
        // look like a later one.
        var isFirst = mapDataModel.CloudsModel == null;
        var clouds = mapDataModel.CloudsModel ??= new(mapDataModel);
        var before = clouds.forceHidePositions.Count;
        clouds.RevealAreas.Apply(clouds, cell => _mapClearDataManager.IsPositionCleared(mapIndex, cell));

        // Nobody has calculated anything without them before the first time.
        if (!isFirst && clouds.forceHidePositions.Count != before) _signalBus.Fire(new AreaForceRevealedSignal(mapIndex));
    }

    public bool IsBoundaryPosition(Vector2I cell) => Clouds?.IsBoundaryPosition(cell) ?? false;
    public bool IsForceHiddenPosition(Vector2I cell) => Clouds?.forceHidePositions.Contains(cell) ?? false;
    /// <summary>
    /// Forced cells count as inner here, so a forced cell on the edge is both boundary and inner.
    /// Without a model everything is inner, and the other three answers are false.
    /// </summary>
    public bool IsInnerPosition(Vector2I cell) => Clouds?.IsHidden(cell) ?? true;
    public bool IsClearPosition(Vector2I cell) => Clouds?.IsClearPosition(cell) ?? false;
    public bool IsCovered(Vector2I cell) => _cloudsController.Covers(cell);
    /// <summary>
    /// Asks the model for its plain inner cells: unlike above, a forced cell on the edge doesn't
    /// count. Once the fog is lifted, nothing does.
    /// </summary>
    public bool IsVisuallyUnderCloud(Vector2I cell) => !_cloudsController.IsLifted && (Clouds?.IsInnerPosition(cell) ?? true);

    protected override void OnCreate()
    {
        Listen<ExpeditionChangeStartedSignal>(StopAll);
        Listen<EventMapDataRemovedSignal>(OnEventMapDataRemoved);
        Listen<NavGroupDirtiedSignal>(OnNavGroupDirtied);
    }

    private CloudsModel? Clouds => _mapPlacementDataManager.GetActiveMapDataModel()?.CloudsModel;

    private TimeSlice NewSlice() => TimeSlice.Start(CloudUpdateYieldSettings.GetYieldInterval(_userManager));

    private void BuildNow()
    {
        var build = Build(TimeSlice.Endless);
        // Drives the build to its end within this call; the pauses it yields are ignored.
        while (build.MoveNext()) { }
    }

    private IEnumerator BuildInSlices()
    {
        // Raised before the waits, so that a refresh that hasn't begun holds back. The two can't
        // block each other, because a refresh raises its own flag only once this one is down.
        _buildingCloudPositions = true;
        yield return _navigationManager.GetCalculationWaiter(_inPlay.Index!, NavigationGroupType.Reachable);
        while (_refreshingComponents) yield return null;
        yield return Build(NewSlice());
        _buildingCloudPositions = false;
    }

    /// <summary>
    /// Not an iterator itself: the map and its reachable group are fetched when this is called, in
    /// a sliced build therefore after the waits.
    /// </summary>
    private IEnumerator Build(TimeSlice slice)
    {
        var map = _mapPlacementDataManager.GetActiveMapDataModel()!; // fog is only built for a map that is active
        var mapIndex = map.MapDefinitionsRawData.Index;
        // CloudBuild needs a model, and the first call for a map creates it. Later builds renew
        // the forced positions through the callback passed to Run.
        if (map.CloudsModel == null) RefreshForcedHiddenPositions(map);
        var build = new CloudBuild(map, map.CloudsModel!, wall => _navigationManager.IsAnyNeighbourNearNavGroup(
            mapIndex, wall.Rect, NavigationGroupType.Reachable, allowDirtiedMap: true));
        return build.Run(
            _navGroupController.GetGroup(mapIndex, NavigationGroupType.Reachable, allowDirtiedMap: false),
            () => RefreshForcedHiddenPositions(map), slice);
    }

    private void StopBuild()
    {
        _buildRoutine?.Stop();
        _buildRoutine = null;
        // A stopped routine doesn't reach its own last line, so the flag has to fall here, or
        // refreshes would wait forever.
        _buildingCloudPositions = false;
    }

    private void StartNextRefresh()
    {
        if (_activeRefresh != null || !_refreshCommands.TryDequeue(out var command)) return;
        _activeRefresh = command;
        _refreshRoutine = StartRoutine(Refresh(command));
    }

    private IEnumerator Refresh(RefreshCommand command)
    {
        while (_buildingCloudPositions) yield return null;
        _refreshingComponents = true;
        yield return _itemUncovering.Scan(NewSlice());
        // The items exist by now, but those just created stay unseen until ShowFound.
        command.CheckMapItemsComplete?.Invoke();
        _cloudsController.UpdateAll();
        _cloudsController.AnimateTransition(() => EndRefresh(command), unionCallback: true);
        // Read before ShowFound, which empties the list that this counts. With 20 new items the
        // signal for new land follows, with 19 it does not.
        var hasFoundLand = _itemUncovering.HasFoundLand;
        _itemUncovering.ShowFound();
        _signalBus.Fire(new CloudRefreshMapItemsEndSignal());
        if (hasFoundLand) _signalBus.Fire<NewLandSignal>();
    }

    private void EndRefresh(RefreshCommand command)
    {
        // Called even for a command that was stopped meanwhile. A refresh requested from in here
        // only joins the queue, as long as this command is still the active one.
        command.AnimateComplete?.Invoke();
        if (_activeRefresh != command) return; // it was stopped, and others may have begun
        // Both are reset before the signal, so a listener may start a refresh at once.
        // StartNextRefresh then finds it active and leaves the queue alone.
        _activeRefresh = null;
        _refreshingComponents = false;
        _signalBus.Fire<CloudRefreshTransitionEndSignal>();
        StartNextRefresh();
    }

    private void StopAll()
    {
        StopBuild();
        StopIERefreshComponents();
    }

    /// <summary>
    /// The transition is not stopped here. Its end still reaches EndRefresh, which finds another
    /// active command, or none, and goes no further than the callback. Commands in the queue go
    /// without having theirs called.
    /// </summary>
    private void StopIERefreshComponents()
    {
        _refreshRoutine?.Stop();
        _activeRefresh = null;
        _refreshingComponents = false;
        _refreshCommands.Clear();
    }

    private void OnEventMapDataRemoved(EventMapDataRemovedSignal signal)
    {
        if (signal.MapInfo.TemplateName == _inPlay.Index) StopAll();
    }

    private void OnNavGroupDirtied(NavGroupDirtiedSignal signal)
    {
        // The signal may name several group types together, so the flag is tested instead of
        // equality.
        var concernsFog = signal.MapIndex == _inPlay.Index
            && signal.NavigationGroupType.HasFlag(NavigationGroupType.Reachable);
        // Only a sliced build still under way starts over, since its reachable cells may be
        // outdated. A finished one is not repeated from here.
        if (concernsFog && _buildRoutine is { IsRunning: true }) BuildCloudPositions(asyncWaitNavigationCalculations: true);
    }
}
