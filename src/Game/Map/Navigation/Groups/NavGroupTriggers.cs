using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.RemoteItems;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Which areas each event of the game can change.</summary>
public sealed class NavGroupTriggers : IDisposable
{
    private const NavigationGroupType NearGroups =
        NavigationGroupType.Reachable | NavigationGroupType.EnergyAccessible | NavigationGroupType.BasicItemAccessible;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    private readonly List<Action> _unsubscribe = [];
    private MainNavGroupController _controller = null!; // set by Listen

    public void Listen(MainNavGroupController controller)
    {
        _controller = controller;
        ListenToMaps();
        ListenToStory();
        ListenToEvents();
    }

    public void Dispose()
    {
        foreach (var unsubscribe in _unsubscribe) unsubscribe();
        _unsubscribe.Clear();
    }

    private void ListenToMaps()
    {
        On<MapLoadingCompletedSignal>(_ => CalculateNavGroupsOfOpenMaps());
        On<MapRecalculateNavGroupsSignal>(signal =>
        {
            if (!_controller.HasReachableCells(signal.MapIndex))
                _controller.CalculateGroups(signal.MapIndex, NavigationGroupType.Reachable, immediate: false);
        });
        On<MapItemDataRemovedSignal>(signal => OnItemRemoved(signal.MapItemDefinition));
        On<MapItemDataAddedSignal>(signal => Recalculate(signal.MapItemDefinition.MapIndex, NavigationGroupType.Reachable));
        On<MapDataRemovedSignal>(signal => _controller.ForgetReachableCells(signal.MapIndex));
        On<AreaForceRevealedSignal>(signal => Recalculate(signal.MapIndex, NavigationGroupType.Reachable | NavigationGroupType.Accessible));
        On<ExpeditionActivatedSignal>(signal => Recalculate(signal.MapIndex, NavigationGroupType.Accessible));
        On<ExpeditionChangeStartedSignal>(signal => _controller.StopAllCalculationsOfMap(signal.UnloadedMapIndex));
        On<NavigatableRestorationUpdatedSignal>(signal => Recalculate(signal.MapItemDefinition.MapIndex, NearGroups));
        On<AlteredMapItemCompletedSignal>(signal => Recalculate(signal.MapIndex, NearGroups));
    }

    private void ListenToStory()
    {
        On<StoryQuestActivatedSignal>(_ => RecalculateWhatCanBeOpened());
        On<StoryQuestFinishedSignal>(_ => RecalculateWhatCanBeOpened());
        On<LevelChangedSignal>(_ => RecalculateWhatCanBeOpened());
    }

    private void ListenToEvents()
    {
        On<EventStartedSignal>(_ =>
        {
            if (_mapEventManager.GetCurrentEventMapName() is { Length: > 0 } map) Recalculate(map, NavigationGroupType.Accessible);
        });
        On<EventNextMapLoadStartedSignal>(signal => Recalculate(signal.MapInfo.TemplateName, NavigationGroupType.Accessible));
        On<EventQuestActivatedSignal>(_ => CalculateForCurrentEventMap());
        On<EventQuestFinishedSignal>(_ => CalculateForCurrentEventMap());
        On<EventMapDataRemovedSignal>(signal =>
        {
            _controller.StopAllCalculationsOfMap(signal.MapInfo.TemplateName);
            _controller.ForgetCallbacks(signal.MapInfo.TemplateName);
        });
    }

    private void On<T>(Action<T> handler)
    {
        _signalBus.Subscribe(handler);
        _unsubscribe.Add(() => _signalBus.TryUnsubscribe(handler));
    }

    private void Recalculate(string mapIndex, NavigationGroupType groups) =>
        _controller.CalculateGroupsAsync(mapIndex, groups, immediate: false).Forget();

    private void OnItemRemoved(MapItemDefinition definition)
    {
        Recalculate(definition.MapIndex, NavigationGroupType.Reachable);
        _controller.CallAfterCalculationCompleted(
            definition.MapIndex, NavigationGroupType.Reachable,
            () => _signalBus.Fire(new MapItemDataRemovedPostReachableCalculationsSignal(definition)));
    }

    private void CalculateNavGroupsOfOpenMaps()
    {
        foreach (var map in _expeditionManager.GetOpenExpeditionMapIndexes())
            _controller.CalculateGroups(map, NavigationGroupType.All, immediate: false);
        CalculateForCurrentEventMap();
    }

    /// <summary>A quest or a level may have been in the way. Where one can walk doesn't depend on them.</summary>
    private void RecalculateWhatCanBeOpened()
    {
        foreach (var map in _expeditionManager.GetOpenExpeditionMapIndexes())
            Recalculate(map, NavigationGroupType.All & ~NavigationGroupType.Reachable);
    }

    private void CalculateForCurrentEventMap()
    {
        if (_mapEventManager.GetCurrentEventMapName() is { Length: > 0 } map && _mapPlacementDataManager.GetMapDataModel(map) != null)
            Recalculate(map, NavigationGroupType.All);
    }
}
