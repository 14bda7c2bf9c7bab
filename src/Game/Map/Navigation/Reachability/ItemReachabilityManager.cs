/*
 * Makes cells that matter to the player walkable by removing what blocks them. Once a map has
 * loaded, its unlocked items that still stand are checked, and those that can't be reached go to
 * ClearPathForObjects. That asks the searcher for a path, collects what stands on it and hands
 * each thing to ObstacleRemoval. Collecting ends before removing begins, so a path blocked by
 * something that has to stay leaves the map untouched.
 */
using System.Collections;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Navigation.Reachability;

/// <inheritdoc cref="IItemReachabilityManager"/>
public sealed class ItemReachabilityManager : Service, IItemReachabilityManager
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IRevealPathSearcher _revealPathSearcher = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _mapItemRequirementChecker = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly IEncounterProgress _encounters = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly ObstacleRemoval _obstacleRemoval = null!;

    /// <summary>
    /// Maps that were searched since this service was created. Loading one of them again skips the
    /// search, but not the finished signal.
    /// </summary>
    private readonly HashSet<string> _unlockPathClearSearchedMapIndexes = new(StringComparer.Ordinal);

    /// <summary>For makers who look for what is in the way, see <see cref="DebugFindAndClearPath"/>.</summary>
    public Vector2I DebugTarget { get; set; } = new(1, 1);

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_mapPlacementDataManager, _encounters, _restorationManager, _mapItemInfoManager];

    public void ClearPathForObjects(Vector2I targetPos)
    {
        var map = _mapPlacementDataManager.GetActiveMapDataModel()!; // only asked while a map is active
        // Null where nothing stands on the cell. Otherwise this is the one thing on the path that
        // is not counted as an obstacle.
        var target = map.MapItemDefinitionsByRectPositions.GetValueOrDefault(targetPos);
        // A cell that is already reached ends the call without either signal.
        if (_navigationManager.IsReached(map.MapDefinitionsRawData.Index, targetPos, target)) return;

        var path = _revealPathSearcher.FindPath(targetPos).Path;
        // Two failures meet here: no path at all, or something on it that has to stay. Nothing has
        // been removed yet in either case.
        if (path.Count == 0 || !TryFindObstacles(path, map.MapDefinitionsRawData, target, out var obstacles))
        {
            Log("Path cannot be opened for an under the cloud position", targetPos);
            _signalBus.Fire(new CannotOpenPathSignal(targetPos));
            return;
        }

        // The path was free already, so nothing is removed and no signal is sent.
        if (obstacles.Count == 0) return;
        foreach (var obstacle in obstacles) _obstacleRemoval.Remove(obstacle);
        Log("Path opened for an under the cloud position", targetPos);
        _signalBus.Fire(new PathOpenedSignal(targetPos));
    }

    public void DebugFindAndClearPath() => ClearPathForObjects(DebugTarget);

    /// <summary>
    /// Being held back outweighs the type. After that, one of the three kinds is enough.
    /// </summary>
    public bool IsMapItemAvailable(MapItemDefinition mapItemDefinition) =>
        !_metaManager.IsHeldBack(mapItemDefinition)
        && (mapItemDefinition.ItemType.IsBasicMapItem() || mapItemDefinition.ItemType.IsEncounter()
            || mapItemDefinition.ItemType.IsRestorableBuilding());

    protected override IEnumerator InitializeManager()
    {
        Listen<MapLoadingCompletedSignal>(OnMapLoaded);
        SetManagerReady();
        yield break;
    }

    private static void Log(string message, Vector2I target) => LogManager.sendLogEvent(
        message, LogPriority.HIGH, nameof(ItemReachabilityManager), nameof(ClearPathForObjects),
        new Dictionary<string, object?> { ["targetPosition"] = target.ToString() });

    private void OnMapLoaded()
    {
        var map = _mapLoadManager.GetActiveMap()!.MapDefinitions;
        // Add returns false for an index that is already in the set, so the search runs once for
        // each map.
        if (_unlockPathClearSearchedMapIndexes.Add(map.Index)) CheckAndClearPathsForCrucialItems(map);
        _signalBus.Fire(new ItemReachabilityCalculationFinishedSignal(map.Index));
    }

    private void CheckAndClearPathsForCrucialItems(MapDefinitions map)
    {
        foreach (var item in map.MapItemDefinitions)
        {
            // The conditions are asked anew for each item, because clearing for an earlier one may
            // have changed the answers. The item found at this position becomes the target and so
            // isn't cleared itself.
            if (_unlockManager.IsMapItemUnlocked(item) && !IsGone(item) && !_navigationManager.CanReachOnceCalculated(item))
                ClearPathForObjects(item.Rect.Position);
        }
    }

    /// <summary>Everything on the way, or false if one of the things has to stay.</summary>
    private bool TryFindObstacles(
        IReadOnlyList<Vector2I> path, MapDefinitions map, MapItemDefinition? target, out List<MapItemDefinition> obstacles)
    {
        obstacles = [];
        foreach (var cell in path)
        {
            var item = map.MapItemDefinitions.Find(item => item.Rect.Contains(cell));
            // A thing that covers several cells of the path is collected once: if it lies on the
            // third and fourth cell, it is added at the third and skipped at the fourth.
            if (item == null || item == target || obstacles.Contains(item) || IsGone(item)) continue;
            // The list may be half filled here; the caller drops it when the result is false.
            if (!CanGo(item)) return false;
            obstacles.Add(item);
        }

        return true;
    }

    /// <summary>The designers' list holds what the player has cleared, too.</summary>
    private bool IsGone(MapItemDefinition item) =>
        !_mapPlacementDataManager.GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.ContainsKey(item.Id!);

    /// <summary>
    /// Each kind has its own further condition: a basic item needs its requirement met, a building
    /// needs its subtype unlocked, and an encounter needs nothing beyond being available.
    /// </summary>
    private bool CanGo(MapItemDefinition item) =>
        IsMapItemAvailable(item)
        && (!item.ItemType.IsBasicMapItem() || _mapItemRequirementChecker.IsSearchItemRequirementReady(item))
        && (!item.ItemType.IsRestorableBuilding() || _restorationManager.IsUnlocked(item.ItemSubType));
}
