using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>Takes something off the island at once. The fog behind it opens.</summary>
public sealed class InstantRemoval
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;

    public void Remove(MapItem mapItem)
    {
        _mapPlacementDataManager.RemoveMapItem(mapItem.Definition);
        _mapLoadManager.GetActiveMap()!.MapItemsController.RemoveMapItemFromLookupDictionary(mapItem.Definition);
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        _cloudManager.RefreshComponents();
        _mapSortingManager.CacheSortings();
        _mapSortingManager.RefreshSortings();
        mapItem.DisposeBehaviours();
        mapItem.Object.SetActive(false);
    }
}
