/*
 * Opens the way to a map position by giving jobs for whatever stands in between. JobRoutine first
 * looks for a path from the reachable cells; if there is none, ClearClosestPositionNeighbours
 * removes things near the target until one appears. Walk then follows the path and gives each
 * standing item the job that suits it, waiting before it moves on. The checks and the path search
 * share _reachablePositions, a snapshot that has to be renewed after clearing.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Clears, mends and helps on the way to a place, until the fog leaves it or one can walk there.</summary>
public sealed class AutoPlayRevealPositionJob : AutoPlayJob<AutoPlayRevealPositionJobParameters>
{
    /// <summary>
    /// Together these limit one pass of ClearClosestPositionNeighbours to 5 × 3 = 15 removals;
    /// cells where nothing was removed don't count.
    /// </summary>
    private const int MostClearings = 5;
    private const int MostRemovals = 3;
    private const int Reach = 2;

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapClearDataManager _clearDataManager = null!;
    [Inject] private readonly IRevealPathSearcher _revealPathSearcher = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly GuidePath _guidePath = null!;

    private UnifiedMapDataModel _mapModel = null!; // both are read at the start
    /// <summary>
    /// IsNeedSatisfied and FindPath see newly opened cells only after SetReachablePositions has
    /// replaced this set.
    /// </summary>
    private HashSet<Vector2I> _reachablePositions = null!;

    protected override IEnumerator JobRoutine()
    {
        _mapModel = _mapPlacementDataManager.GetMapDataModel(Job.MapIndex)
            ?? throw new InvalidOperationException($"The map \"{Job.MapIndex}\" isn't loaded");
        // Has to precede the first IsNeedSatisfied, which would otherwise read a null set.
        SetReachablePositions();
        if (IsNeedSatisfied())
        {
            OnJobProcessDone();
            yield break;
        }

        AnimateJobStartToolTip();
        // Taken before anything is cleared, so it may later list things that are gone;
        // GetOutOfTheWay checks for that.
        var items = FindStandingItems();
        if (FindPath().Count == 0) yield return JobSpecificProcess(ClearClosestPositionNeighbours());
        if (!IsNeedSatisfied())
        {
            // Searched again, since the clearing above may have opened a way.
            var path = FindPath();
            if (path.Count == 0)
            {
                // Ends without OnJobProcessDone: the giver stays locked, the job stays in the
                // queue, and HasFailed stays false, so this signal is what tells of it.
                _signalBus.Fire(new AutoPlayAtEndSignal(AutoPlayToolTipReason.RevealPositionStart, "Could not be Revealed"));
                yield break;
            }

            yield return Walk(StartAtFirstItem(path), items);
        }

        OnJobProcessDone();
    }

    protected override bool IsNeedSatisfied() => IsPositionCleared() || _reachablePositions.Contains(Job.Position);

    protected override void AnimateJobStartToolTip() => ToolTips.Animate(
        AutoPlayToolTipReason.RevealPositionStart,
        string.Create(CultureInfo.InvariantCulture, $"Position - X: {Job.Position.X}, Y: {Job.Position.Y}"), 1);

    /// <summary>
    /// A map without a clouds model counts as not cleared, which leaves reachability to decide.
    /// </summary>
    private bool IsPositionCleared() => _mapModel.CloudsModel?.IsClearPosition(Job.Position) == true;

    private void SetReachablePositions() => _reachablePositions =
        [.. _navigationManager.GetNavigationPositions(_mapModel.MapDefinitionsRawData.Index, NavigationGroupType.Reachable,
            allowDirtiedMap: false)];

    private IReadOnlyList<Vector2I> FindPath() =>
        _revealPathSearcher.FindPath(Job.MapIndex, _reachablePositions, _mapModel.MapDefinitionsRawData.MapRect, Job.Position).Path;

    /// <summary>What has not been cleared yet, by each of its cells.</summary>
    private Dictionary<Vector2I, MapItemDefinition> FindStandingItems()
    {
        // An item counts as cleared if the position of its rectangle is on the list; its other
        // cells aren't asked.
        var cleared = _clearDataManager.GetMapClearDataModel(Job.MapIndex).ClearedPositions.ToHashSet();
        var items = new Dictionary<Vector2I, MapItemDefinition>();
        // An item of 2 by 2 cells gets four entries, so a path that crosses any of them finds it.
        foreach (var item in _mapModel.MapDefinitionsRawData.MapItemDefinitions.Where(item => !cleared.Contains(item.Rect.Position)))
            foreach (var cell in item.Rect) items[cell] = item;
        return items;
    }

    private IEnumerable<Vector2I> StartAtFirstItem(IReadOnlyList<Vector2I> path)
    {
        // With a path of 8 cells and a start of 3, the result is the first item's position
        // followed by the last 5 cells. With a start of 0 or no first item, the path stays as it
        // is.
        _guidePath.SetFirstItemOnPath(path, out var start);
        return start > 0 && _guidePath.GetPathFirstItem() is { } activePathFirstItem
            ? path.Skip(start).Prepend(activePathFirstItem.Definition.Rect.Position)
            : path;
    }

    private IEnumerator Walk(IEnumerable<Vector2I> path, Dictionary<Vector2I, MapItemDefinition> items)
    {
        // One item can cover several cells of the path; remembering its id keeps it from being
        // given a job twice.
        var handled = new HashSet<string?>();
        foreach (var cell in path)
        {
            if (!items.TryGetValue(cell, out var item) || !handled.Add(item.Id)) continue;
            GetOutOfTheWay(item);
            yield return AllJobs;
            // Must come before the check, which would otherwise judge by the cells reachable
            // before this item was handled.
            SetReachablePositions();
            if (IsNeedSatisfied()) yield break;
        }
    }

    private void GetOutOfTheWay(MapItemDefinition item)
    {
        // Already gone, perhaps through an earlier job, so no job is given.
        if (_autoPlayUtils.GetMapItemById(item.Id) is not { } standing) return;
        // The first kind that fits decides. An item of none of these kinds gets no job, and Walk
        // goes on to the next cell.
        if (AutoPlayUtils.CanBeCleared(item))
            Give<AutoPlayRemoveMapItemJob>(new AutoPlayRemoveMapItemJobParameters(standing, this));
        else if (item.ItemType.IsEncounter())
            Give<AutoPlayCompleteEncounterJob>(new AutoPlayCompleteEncounterJobParameters(Job.MapIndex, item, this));
        else if (item.ItemType.IsRestorableBuilding())
            Give<AutoPlayRestoreMapItemJob>(new AutoPlayRestoreMapItemJobParameters(standing, this));
    }

    /// <summary>No way leads there yet: clears what stands nearest, until one does.</summary>
    private IEnumerator ClearClosestPositionNeighbours()
    {
        for (var tries = 0; tries < JOB_TRY_LIMIT && !IsNeedSatisfied() && FindPath().Count == 0; tries++)
        {
            var clearings = 0;
            // The list is sorted once per pass, nearest to the target first.
            foreach (var cell in GetSortedReachableClosestPositions())
            {
                var removed = 0;
                foreach (var neighbour in RectI.Around(cell, Reach))
                {
                    if (removed == MostRemovals) break;
                    if (_autoPlayUtils.GetMapItemByPosition(neighbour) is not { } item || !item.Object.ActiveInHierarchy
                        || !CanGo(item.Definition)) continue;
                    // Waits for each removal before looking at the next neighbour, so that one is
                    // judged by the map as it is then.
                    yield return Give<AutoPlayRemoveMapItemJob>(new AutoPlayRemoveMapItemJobParameters(item, this));
                    removed++;
                }

                // Goes on to the next cell until a path exists or five cells have had something
                // removed. A cell without removals can't have changed anything, so it skips the
                // path search.
                if (removed > 0 && (FindPath().Count > 0 || ++clearings == MostClearings)) break;
            }

            SetReachablePositions();
            yield return Wait.Seconds(0.25f);
        }
    }

    /// <summary>
    /// Once the target is clear of clouds this refuses everything, so the rest of the pass removes
    /// nothing more. Dynamite items are left out here, though Walk may still give jobs for them.
    /// </summary>
    private bool CanGo(MapItemDefinition item) =>
        AutoPlayUtils.CanBeCleared(item) && !item.ItemType.IsDynamiteMapItem() && !IsPositionCleared()
        && _navigationManager.IsCellReachable(Job.MapIndex, item.Rect, NavigationGroupType.Reachable, allowDirtiedMap: false);

    private List<Vector2I> GetSortedReachableClosestPositions() => [.. _reachablePositions.OrderBy(DistanceToTarget)];

    /// <summary>
    /// Counts steps along the axes: from (7, 6) to a target at (10, 4) it is 3 + 2 = 5.
    /// </summary>
    private int DistanceToTarget(Vector2I cell) => Math.Abs(cell.X - Job.Position.X) + Math.Abs(cell.Y - Job.Position.Y);
}
