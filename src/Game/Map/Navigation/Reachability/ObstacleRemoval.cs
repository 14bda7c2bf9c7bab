using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Navigation.Reachability;

/// <summary>Takes one thing out of the way at once: a ruin is made whole, everything else disappears.</summary>
public sealed class ObstacleRemoval
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly IEncounterProgress _encounters = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly ItemRemoval _removal = null!;
    [Inject] private readonly OwedRewards _owedRewards = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    public void Remove(MapItemDefinition definition)
    {
        AutoCompleteItemIfNeeded(definition);
        var mapItem = _mapLoadManager.GetActiveMap()!.MapItemsController.Find(definition);
        var stays = definition.ItemType.IsRestorableBuilding();
        if (!stays) _removal.RemoveMapDataOnly(definition);

        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        if (stays && mapItem != null) _mapInteractionManager.GetMapItemInteractionsLockBin().Remove(mapItem);
        _cloudManager.RefreshComponents();
        _mapSortingManager.RefreshSortings();
        if (!stays && mapItem != null) _removal.RemoveMapItem(mapItem, character: null);
    }

    private void AutoCompleteItemIfNeeded(MapItemDefinition definition)
    {
        if (definition.ItemType.IsEncounter()) _encounters.AutoCompleteEncounter(definition.MapIndex, definition);
        else if (definition.ItemType.IsRestorableBuilding()) _restorationManager.AutoCompleteRestoration(definition.MapIndex, definition);
        else if (definition.ItemType.IsBasicMapItem() && definition.IsEssential && _mapItemInfoManager.GetInfo(definition) is { } info)
            _exchangeManagerWrapper.ProcessAtomic(
                _owedRewards.Of(definition, info), LogConstants.EARNED_RESOURCES_FROM_MAPITEM, (int)info.Type);
    }
}
