/*
 * Turns signals about maps, the story and events into calculations of navigation groups on the
 * controller. Listen stores the controller and subscribes the handlers, so nothing is calculated
 * from here before it is called. Each handler names a map and only the groups its event can
 * change. Recalculate starts the work and doesn't wait for it, so a handler that needs the result
 * registers a callback with the controller, as OnItemRemoved does.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.RemoteItems;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Which areas are calculated anew after which event of the game.</summary>
public sealed class NavGroupTriggers
{
    /// <summary>
    /// Flags 1, 2 and 4, together 7. Accessible, 8, is left out: it changes with the story, the
    /// level or a whole map rather than with a single cleared item.
    /// </summary>
    private const NavigationGroupType NearGroups =
        NavigationGroupType.Reachable | NavigationGroupType.EnergyAccessible | NavigationGroupType.BasicItemAccessible;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    private MainNavGroupController _controller = null!; // set by Listen

    public void Listen(MainNavGroupController controller)
    {
        // Stored before the subscriptions, since the handlers use it as soon as a signal comes.
        _controller = controller;
        ListenToMaps();
        ListenToStory();
        ListenToEvents();
    }

    private void ListenToMaps()
    {
        _signalBus.Subscribe<MapLoadingCompletedSignal>(CalculateNavGroupsOfOpenMaps);
        _signalBus.Subscribe<MapRecalculateNavGroupsSignal>(signal =>
        {
            // Does nothing for a map whose reachable cells are known already, so repeated signals
            // don't start the same work again.
            if (!_controller.HasReachableCells(signal.MapIndex))
                _controller.CalculateGroups(signal.MapIndex, NavigationGroupType.Reachable, immediate: false);
        });
        _signalBus.Subscribe<MapItemDataRemovedSignal>(signal => OnItemRemoved(signal.MapItemDefinition));
        _signalBus.Subscribe<MapItemDataAddedSignal>(signal => OnItemAdded(signal.MapItemDefinition));
        _signalBus.Subscribe<MapDataRemovedSignal>(signal => _controller.ForgetReachableCells(signal.MapIndex));
        _signalBus.Subscribe<AreaForceRevealedSignal>(signal => Recalculate(signal.MapIndex, NavigationGroupType.All));
        _signalBus.Subscribe<ExpeditionActivatedSignal>(signal => Recalculate(signal.MapIndex, NavigationGroupType.Accessible));
        // The map named here is the one being unloaded, so its running work is stopped rather than
        // started anew.
        _signalBus.Subscribe<ExpeditionChangeStartedSignal>(signal => _controller.StopAllCalculationsOfMap(signal.UnloadedMapIndex));
        _signalBus.Subscribe<NavigatableRestorationUpdatedSignal>(signal => Recalculate(signal.MapItemDefinition.MapIndex, NearGroups));
        _signalBus.Subscribe<AlteredMapItemCompletedSignal>(signal => Recalculate(signal.MapIndex, NearGroups));
    }

    private void ListenToStory()
    {
        _signalBus.Subscribe<StoryQuestActivatedSignal>(RecalculateWhatCanBeOpened);
        _signalBus.Subscribe<StoryQuestFinishedSignal>(RecalculateWhatCanBeOpened);
        _signalBus.Subscribe<LevelChangedSignal>(RecalculateWhatCanBeOpened);
    }

    private void ListenToEvents()
    {
        _signalBus.Subscribe<EventStartedSignal>(() =>
        {
            // The pattern turns away null and an empty name alike: without a current event map
            // there is nothing to calculate.
            if (_mapEventManager.GetCurrentEventMapName() is { Length: > 0 } map) Recalculate(map, NavigationGroupType.Accessible);
        });
        _signalBus.Subscribe<EventNextMapLoadStartedSignal>(signal =>
            Recalculate(signal.MapInfo.TemplateName, NavigationGroupType.Accessible));
        _signalBus.Subscribe<EventQuestActivatedSignal>(CalculateForCurrentEventMap);
        _signalBus.Subscribe<EventQuestFinishedSignal>(CalculateForCurrentEventMap);
        _signalBus.Subscribe<EventMapDataRemovedSignal>(signal =>
        {
            // Callbacks are dropped along with the calculation, or those waiting for the removed
            // map would stay registered.
            _controller.StopAllCalculationsOfMap(signal.MapInfo.TemplateName);
            _controller.ForgetCallbacks(signal.MapInfo.TemplateName);
        });
    }

    /// <summary>
    /// The task isn't awaited: the signal's handler returns while the calculation may still go on,
    /// so code after this call can't count on new areas.
    /// </summary>
    private void Recalculate(string mapIndex, NavigationGroupType groups) =>
        _controller.CalculateGroupsAsync(mapIndex, groups, immediate: false).Forget();

    /// <summary>Where several things stand one after the other, hints look past the last of them only.</summary>
    private void OnItemAdded(MapItemDefinition definition)
    {
        // If the map has no data model the comparison with true gives false, and only Reachable is
        // calculated.
        var isOneOfSeveral = _mapPlacementDataManager.GetMapDataModel(definition.MapIndex)
            ?.MultipleStateMapItemDefinitionsByDefinitionId.ContainsKey(definition.Id!) == true;
        Recalculate(definition.MapIndex, isOneOfSeveral ? NearGroups : NavigationGroupType.Reachable);
    }

    private void OnItemRemoved(MapItemDefinition definition)
    {
        // The calculation is requested first, so that the callback below waits for an area without
        // the removed item. Whatever GroupsClosedBy returns contains Reachable, the group the
        // callback waits for.
        Recalculate(definition.MapIndex, GroupsClosedBy(definition));
        _controller.CallAfterCalculationCompleted(
            definition.MapIndex, NavigationGroupType.Reachable,
            () => _signalBus.Fire(new MapItemDataRemovedPostReachableCalculationsSignal(definition)));
    }

    /// <summary>
    /// Hints look past trees and rocks while they still stand, but not past an encounter, nor past what asks for goods. Nothing leads past
    /// what asks for a higher level, but dynamite doesn't ask.
    /// </summary>
    private NavigationGroupType GroupsClosedBy(MapItemDefinition definition)
    {
        // The order of the checks matters: an item that isn't basic gives NearGroups whatever its
        // level. A basic one gives All if its level isn't met, NearGroups if it is met but goods
        // are needed, and Reachable alone if neither stands in the way.
        if (!definition.ItemType.IsBasicMapItem()) return NearGroups;
        if (!_requirementChecker.IsLevelRequirementReady(definition)) return NavigationGroupType.All;
        // An item without info counts as one that needs no goods.
        return _mapItemInfoManager.GetInfo(definition)?.NeededGoods == null ? NavigationGroupType.Reachable : NearGroups;
    }

    private void CalculateNavGroupsOfOpenMaps()
    {
        foreach (var map in _expeditionManager.GetOpenExpeditionMapIndexes())
            _controller.CalculateGroups(map, NavigationGroupType.All, immediate: false);
        CalculateForCurrentEventMap();
    }

    /// <summary>A quest or a level may have been in the way. Where one can walk doesn't depend on them.</summary>
    private void RecalculateWhatCanBeOpened() =>
        AddOpenMapsForDelayedCalculation(NavigationGroupType.All & ~NavigationGroupType.Reachable);

    /// <summary>
    /// For a quest or a level the groups are 15 without 1, which is 14, so the walkable area is
    /// left as it is.
    /// </summary>
    private void AddOpenMapsForDelayedCalculation(NavigationGroupType groups)
    {
        foreach (var map in _expeditionManager.GetOpenExpeditionMapIndexes()) Recalculate(map, groups);
    }

    private void CalculateForCurrentEventMap()
    {
        // Quest signals can come while the event map has no data model; nothing is calculated
        // then.
        if (_mapEventManager.GetCurrentEventMapName() is { Length: > 0 } map && _mapPlacementDataManager.GetMapDataModel(map) != null)
            Recalculate(map, NavigationGroupType.All);
    }
}
