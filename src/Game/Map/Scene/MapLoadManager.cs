/*
 * Brings a map into play and takes it out again, as routines that the caller must wait for.
 * LoadMap waits for the services, loads the map's data, makes a ProcessedMap from its template,
 * settles and starts its items, and fires a signal at each stage. UnloadActiveMap empties and
 * destroys that map. ChangeMap does both in turn and, through LoadMapOrHome, falls back to the
 * home island on failure. The steps share the active map through MapInPlay: CreateMap sets it,
 * UnloadActiveMap sets it to null, and a load expects to find none.
 */
using System.Collections;
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Analytics;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Map.Scene;

/// <summary>The one map that is being played: loads it, puts it away and changes it for another.</summary>
public sealed class MapLoadManager : Manager
{
    [Inject] private readonly MapInPlay _inPlay = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IStoryQuestAutoCompleteManager _storyQuestAutoCompleteManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IRespawnManager _respawnManager = null!;
    [Inject] private readonly MapZoomWrapper _mapZoomWrapper = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _earlyGameAbTestManager = null!;

    /// <summary>
    /// Stays set after the change has ended; IsChangingMap asks whether it still runs, so nobody
    /// has to reset it.
    /// </summary>
    private Routine? _changeRoutine;

    /// <summary>
    /// The services asked by AreServicesReady aren't listed here: LoadMap waits for those itself.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
        [_mapPlacementDataManager, _mapInteractionManager, _earlyGameAbTestManager, _mapItemTemplateManager, _dataManager];

    /// <summary>
    /// Only true for changes through ChangeMap, not while LoadMap is run directly.
    /// </summary>
    public bool IsChangingMap => _changeRoutine is { IsRunning: true };
    public ProcessedMap? GetActiveMap() => _inPlay.Map;
    public string? GetActiveMapIndex() => _inPlay.Index;
    public bool IsActiveMapBase() => _inPlay.Map is { IsBaseMap: true };

    /// <summary>What stands on this cell of the active map.</summary>
    public MapItem? ItemAt(Vector2I cell) => _inPlay.Map?.MapItemsController.GetMapItemAtCell(cell);

    /// <exception cref="InvalidOperationException">No map is active.</exception>
    public int GetActiveMapOrderId() => _inPlay.Active.MapDefinitions.OrderId;

    /// <summary>Ends when everything stands. No other map may be active.</summary>
    /// <exception cref="InvalidOperationException">In the routine: the map can't be loaded.</exception>
    public IEnumerator LoadMap(string mapIndex)
    {
        _signalBus.Fire(new MapLoadingStartedSignal(mapIndex));
        while (!AreServicesReady()) yield return null;
        _signalBus.Fire(new MapLoadStartedSignal(mapIndex));

        yield return _mapPlacementDataManager.LoadMap(mapIndex);
        // The definitions come out of the data loaded one step before, so these two can't change
        // places.
        yield return CreateMap(_mapPlacementDataManager.GetMapDataModel(mapIndex)!.MapDefinitionsRawData);
        // Needs the map that CreateMap has just set, since the fog takes its colour from it.
        SettleItems(mapIndex);
        yield return _inPlay.Active.Init();
        // Sea and sky start on this signal, and the sky reads the active map at once, so it must
        // be set by now.
        _signalBus.Fire(new MapItemsCreatedSignal(mapIndex));

        var zoom = _mapZoomWrapper.GetFilteredMapZoomLimits(_inPlay.Active.MapDefinitions.ZoomHardLimits, IsActiveMapBase());
        _cameraController.SetZoomLimits(zoom.X, zoom.Y);
        LogManager.LogAction(
            LogConstants.MAP_LOAD, GetActiveMapOrderId(), new Dictionary<string, object?> { ["mapIndex"] = mapIndex },
            priority: LogPriority.NORMAL);
        _mapSortingManager.CacheFarmSortings();
        _mapSortingManager.RefreshSortings();
        _signalBus.Fire(new MapLoadingCompletedSignal(mapIndex));
    }

    /// <summary>As <see cref="LoadMap"/>, but a map that can't be loaded is reported, and the player finds themselves at home.</summary>
    /// <exception cref="InvalidOperationException">In the routine: home can't be loaded, either.</exception>
    public IEnumerator LoadMapOrHome(string mapIndex)
    {
        Exception? failure = null;
        // C# allows no yield return in a try block that has a catch, so Attempt runs the load and
        // hands over the error instead.
        yield return Attempt.Run(LoadMap(mapIndex), error => failure = error);
        if (failure == null) yield break;

        LogManager.sendLogErrorEvent(
            "The map could not be loaded", LogPriority.HIGH, nameof(MapLoadManager), nameof(LoadMapOrHome),
            new Dictionary<string, object?> { ["MapIndex"] = mapIndex, ["Error"] = failure.Message });
        // The load may have failed before or after the map was made. A half-made one has to go, as
        // LoadMap expects none; without one, unloading would throw.
        if (_inPlay.Map != null) yield return UnloadActiveMap();
        // When home itself was asked for there is nothing left to fall back to. For another island
        // home is loaded next, and an error in that second load reaches the caller.
        if (MapTypeHelper.IsBaseMap(mapIndex)) throw new InvalidOperationException("The home island can't be loaded", failure);
        yield return LoadMap(MapTypeHelper.BaseMapIndex);
    }

    /// <summary>The data of the map stays in memory.</summary>
    /// <exception cref="InvalidOperationException">No map is active.</exception>
    public IEnumerator UnloadActiveMap()
    {
        // Fired while the map still stands, so listeners can still read it. Without a map this
        // throws at the first step of the routine, not at the call.
        _signalBus.Fire(new MapUnloadingStartedSignal(_inPlay.Active.MapDefinitions.Index));
        _cloudManager.Clear();
        // The items are cleared while their objects still exist; only then is the root destroyed
        // and forgotten.
        _inPlay.Active.Clear();
        _inPlay.Active.Object.Destroy();
        _inPlay.Map = null;
        yield return null;
    }

    /// <summary>While one change runs, others are ignored.</summary>
    public IEnumerator ChangeMap(string mapIndex)
    {
        // The ignored call ends at once: it neither waits for the running change nor remembers its
        // own map index.
        if (IsChangingMap) yield break;
        // Started as a routine of this manager, so that IsChangingMap can ask about it while the
        // caller waits.
        _changeRoutine = StartRoutine(UnloadAndLoad(mapIndex));
        yield return _changeRoutine;
    }

    private bool AreServicesReady() =>
        _metaManager.IsReady() && _navigationManager.IsReady() && _storyQuestManager.IsReady()
        && _storyQuestAutoCompleteManager.IsReady();

    private IEnumerator CreateMap(MapDefinitions definitions)
    {
        var index = definitions.Index;
        LoadAsset<Template<ProcessedMap>>(BundleHelper.GetMapBundleName(index), BundleHelper.GetMapTemplateName(index), template =>
        {
            // Leaves the map null, which the check after the wait turns into an error.
            if (template == null) return;
            _inPlay.Map = template.Create();
            // Has to follow at once: MapInPlay.Index and IsBaseMap read the definitions as soon as
            // there is a map.
            _inPlay.Map.MapDefinitions = definitions;
        });
        yield return WaitForAssets();
        // Only tells success from failure because no map was active before; one left over would
        // pass for the new one.
        if (_inPlay.Map == null)
        {
            LogManager.sendLogErrorEvent(
                "ProcessedMap can not be loaded!", LogPriority.HIGH, nameof(MapLoadManager), nameof(LoadMap),
                new Dictionary<string, object?> { ["MapIndex"] = index });
            throw new InvalidOperationException(index + " processed map can not be loaded!");
        }

        // Set once the map exists, so reports name the last map that was made, even after it is
        // unloaded.
        CrashlyticsWrapper.SetKeyValue("ActiveMap", index);
        StabilityService.SetKeyValue("ActiveMap", index, true);
    }

    /// <summary>What stands on the map, then where one can walk, then how far one can see.</summary>
    private void SettleItems(string mapIndex)
    {
        _respawnManager.RespawnMapItems(mapIndex);
        // Comes after the respawn, so that the items it puts back are there to be looked at, too.
        _earlyGameAbTestManager.RemoveAbTestMapItems(mapIndex);
        _signalBus.Fire(new MapRecalculateNavGroupsSignal(mapIndex));
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        _cloudManager.InitClouds(_inPlay.Active.MapDefinitions.CloudColor);
    }

    private IEnumerator UnloadAndLoad(string mapIndex)
    {
        // The old map is gone before the new one is tried, which is why a failure leads home and
        // not back.
        yield return UnloadActiveMap();
        yield return LoadMapOrHome(mapIndex);
    }
}
