/*
 * Clears a whole list of items in one call, without a character, a queue or a price. Items that
 * are no longer valid or no longer on the map are dropped first; the others are then handled one
 * by one under a single navigation lock. For each, rewards are promised and quests notified before
 * the item leaves the map's data and then the view.
 */
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>An explosion clears all items round it at once.</summary>
public sealed class PowerUpClearing
{
    private const string CalculationLock = "RemoveMapItemsWithPowerUp";

    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _interactionHandler = null!;
    [Inject] private readonly ItemRemoval _removal = null!;
    [Inject] private readonly ClearingRewards _rewards = null!;
    [Inject] private readonly ClearingReports _reports = null!;

    public void Remove(List<MapItem> mapItems)
    {
        // What somebody is just clearing has been paid for already.
        var all = mapItems.FindAll(mapItem => mapItem.IsValidObj() && IsOnMap(mapItem.Definition));
        // The first item left after filtering stands for the whole list: if its map isn't the
        // active one, nothing at all is cleared.
        if (all.Count == 0 || all[0].Definition.MapIndex != _mapLoadManager.GetActiveMapIndex()) return;

        // Held over the whole loop, so that the reachable area needn't be worked out after each
        // item.
        _navigationManager.AddNavGroupCalculationLock(CalculationLock, NavigationGroupType.Reachable);
        try
        {
            // The last one is picked from the filtered list, so an item dropped above can't take
            // that part.
            foreach (var mapItem in all) Remove(mapItem, isLast: mapItem == all[^1]);
        }
        finally
        {
            _navigationManager.RemoveNavGroupCalculationLock(CalculationLock, NavigationGroupType.Reachable); // or nobody ever walks again
        }
    }

    /// <summary>The next layer of a thing takes the place of the one that was cleared, under the same id.</summary>
    private bool IsOnMap(MapItemDefinition definition) =>
        _mapPlacementDataManager.GetMapDataModel(definition.MapIndex) is { } map
        && map.MapItemDefinitionsByDefinitionId.TryGetValue(definition.Id!, out var known) && ReferenceEquals(known, definition);

    private void Remove(MapItem mapItem, bool isLast)
    {
        // The promise comes before the item leaves the data, because MapItemGoneSignal expects the
        // rewards to be noted by then. An item without info gives nothing but is still reported
        // and removed.
        if (_mapItemInfoManager.GetInfo(mapItem.Definition) is { } info)
            _rewards.Promise(mapItem, info, LogConstants.EARNED_RESOURCES_FROM_MAPITEM_POWERUP);
        _reports.NotifyQuests(mapItem.Definition);
        // What can't be destroyed keeps its data and its view; only its rewards and the quest
        // report have happened.
        if (!mapItem.Definition.IsDestroyable) return;
        // Asked once per explosion at most, without a mouse, and while the item is still in the
        // map's data.
        if (isLast && !Input.HasMouse) _interactionHandler.ShowNearestNeighborInteractionUI(mapItem);
        _removal.RemoveMapDataOnly(mapItem.Definition);
        // Nobody worked on it, so the ended signal names no character.
        _removal.RemoveMapItem(mapItem, null);
    }
}
