/*
 * Removes one map item in a single call and then brings fog, interaction and drawing order into
 * line. The item's data goes before the clouds are built, so that they are worked out from a map
 * without it, and the scene object goes last. A restorable building keeps both and only has its
 * interaction lock taken off.
 */
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Map.Navigation.Reachability;

/// <summary>Takes one thing out of the way at once: a ruin is made whole, everything else disappears.</summary>
public sealed class ObstacleRemoval
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly Obstacles _obstacles = null!;
    [Inject] private readonly ItemRemoval _removal = null!;

    public void Remove(MapItemDefinition definition)
    {
        _obstacles.AutoCompleteItemIfNeeded(definition);
        // Looked up before the data goes. If it is null, the data and the fog are still dealt with
        // and only the steps on the scene object are left out.
        var mapItem = _mapLoadManager.GetActiveMap()!.MapItemsController.Find(definition);
        var stays = definition.ItemType.IsRestorableBuilding();
        if (!stays) _removal.RemoveMapDataOnly(definition);

        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        if (stays && mapItem != null) _mapInteractionManager.GetMapItemInteractionsLockBin().Remove(mapItem);
        _cloudManager.RefreshComponents();
        _mapSortingManager.RefreshSortings();
        if (stays) return;
        if (mapItem != null) _removal.RemoveMapItem(mapItem, character: null);
        App.Log(LogKind.Info, "Cleared:" + definition.ItemSubType);
    }
}
