/*
 * Switches off three kinds of tap handler at the start and answers taps itself. Touch first asks
 * whether the item has a reachable neighbour and then goes by its type: an encounter is completed,
 * a restorable item gets a stage, and a basic item is handed to the removal manager. Other items
 * are left alone. The handlers are looked up once, in OnStart, so one that is created later is not
 * switched off here.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>One tap does it: what can be cleared goes, who is in the way leaves, and a ruin gets its next stage.</summary>
public sealed class DesignerTaps : Component
{
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IEncounterManager _encounterManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;

    protected override void OnStart()
    {
        // They would ask for a price or open a window.
        foreach (var handler in Scenes.All<BasicMapItemInteractionHandler>()) handler.Enabled = false;
        foreach (var handler in Scenes.All<BuildingInteractionHandler>()) handler.Enabled = false;
        foreach (var handler in Scenes.All<EncounterInteractionHandler>()) handler.Enabled = false;
        Listen<MapItemTouchSuccessSignal>(signal => Touch(signal.MapItem));
    }

    internal void Touch(MapItem item)
    {
        var definition = item.Definition;
        // Stands before the choice of type, so an item out of reach is left alone whatever it is.
        if (!_navigationManager.IsAnyNeighbourInNavGroup(definition.MapIndex, definition.Rect, NavigationGroupType.Reachable, allowDirtiedMap: true)) return;
        // The order decides for an item that fits more than one kind. A restorable item stays in
        // its own branch even when it is finished, so a further tap does nothing and never removes
        // it as a basic item.
        if (definition.ItemType.IsEncounter()) Beat(item);
        else if (_restorationManager.IsRestorableMapItem(definition))
        {
            if (!_restorationManager.IsRestorationFinished(definition)) _restorationManager.FinishRestorationStage(definition, payRequirementsImmediately: false);
        }
        else if (definition.ItemType.IsBasicMapItem()) _mapItemRemoveManager.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: false);
    }

    private void Beat(MapItem item)
    {
        var info = _encounterManager.GetEncounterInfo(item.Definition.ItemSubType);
        // Comes before the check below, so that an encounter that stays on the map is marked as
        // completed too.
        _encounterManager.SetEncounterVisualState(item.Definition, EncounterVisualStateConstants.COMPLETED, notify: true);
        if (!info.RemoveAfterCompletion) return;
        // The placement data goes first, then the behaviours, and last the object is hidden. It is
        // only made inactive here, not destroyed.
        _mapPlacementDataManager.RemoveMapItem(item.Definition);
        item.DisposeBehaviours();
        item.Object.SetActive(false);
    }
}
