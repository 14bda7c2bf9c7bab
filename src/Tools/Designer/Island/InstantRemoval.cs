/*
 * Takes an item out of the placement data, the lookup and the view, then has clouds and sorting
 * worked out again. Removal comes first so that the later steps start from an island without the
 * item. It does not ask whether the item may go or can be reached; that is up to the caller.
 */
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>Takes something off the island at once. The fog behind it opens.</summary>
public sealed class InstantRemoval
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public void Remove(MapItem mapItem)
    {
        // Needs an active map: without one this throws, before anything has been removed.
        var items = _mapLoadManager.GetActiveMap()!.MapItemsController;
        _mapPlacementDataManager.RemoveMapItem(mapItem.Definition);
        items.RemoveMapItemFromLookupDictionary(mapItem.Definition);
        items.Vanish(mapItem, _signalBus);
        // The positions are built before the components are refreshed, just as the sortings below
        // are cached before their refresh.
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        _cloudManager.RefreshComponents();
        _mapSortingManager.CacheFarmSortings();
        _mapSortingManager.RefreshSortings();
    }
}
