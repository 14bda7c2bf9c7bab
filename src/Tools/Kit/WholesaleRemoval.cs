/*
 * Removes a list of items from the active map in one go. Each one is looked up on the island,
 * erased from the map data and, if an object was found, made to vanish. The Reachable navigation
 * group stays locked during the loop; only after the unlock are the cloud positions built, and the
 * sortings are refreshed in the callback of the cloud refresh.
 */
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Tools.Kit;

/// <summary>Takes many things off the open island at once, for good. The fog behind them opens.</summary>
internal sealed class WholesaleRemoval
{
    private const string Lock = nameof(WholesaleRemoval);

    [Inject] private readonly ItemRemoval _removal = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <param name="items">Those that only the data has lost already go out of sight, too.</param>
    public void Remove(IReadOnlyList<MapItemDefinition> items)
    {
        // Without an active map nothing is done, not even to the data.
        if (_mapLoadManager.GetActiveMap() is not { MapItemsController: var island }) return;
        _navigationManager.AddNavGroupCalculationLock(Lock, NavigationGroupType.Reachable);
        foreach (var item in items)
        {
            // Looked up before the data is erased, while the item can still be found; null means
            // that only data goes.
            var shown = island.Find(item);
            _removal.EraseMapData(item);
            if (shown != null) island.Vanish(shown, _signalBus);
        }

        _navigationManager.RemoveNavGroupCalculationLock(Lock, NavigationGroupType.Reachable);
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        _cloudManager.RefreshComponents(() =>
        {
            _mapSortingManager.CacheFarmSortings();
            _mapSortingManager.RefreshSortings();
        });
    }
}
