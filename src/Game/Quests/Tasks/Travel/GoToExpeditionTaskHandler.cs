/*
 * Turns each finished map load into progress for tasks that name that map. Initialize subscribes
 * to the loading signal, and OnMapLoaded passes the loaded map's index to TaskNotifyService. For
 * display, the handler builds a title from the map's name and sends hints to the expedition.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Quests.Tasks.Travel;

/// <summary>
/// Every map that is loaded counts, also that at the start of the game. A journey reports its end besides, so whoever adds up all
/// reports gets two for each.
/// </summary>
public sealed class GoToExpeditionTaskHandler : BasicTaskHandler, IInitializable
{
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;

    public override TaskType TaskType => TaskType.GoToExpedition;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _mapInfoManager];

    public void Initialize() => _signalBus.Subscribe<MapLoadingCompletedSignal>(OnMapLoaded);

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowExpedition(task.TaskInfo.MapIndex());

    protected override string Describe(QuestTaskModel task)
    {
        var mapIndex = task.TaskInfo.MapIndex();
        // Event maps are looked up by name in a manager of their own, all others in
        // MapInfoManager, so the kind of map has to be settled first.
        var map = MapTypeHelper.IsEventMap(mapIndex)
            ? _mapEventManager.GetEventMapInfoByName(mapIndex)
            : _mapInfoManager.GetMapInfo(mapIndex);
        // If no map info is found, the map index itself is used as the translation key, so the
        // title still gets a value for mapName.
        return LocalizationManager.GetLocalizedString(GetTitleKey(task), "mapName",
            LocalizationManager.GetLocalizedString(map?.TranslationKey ?? mapIndex));
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.expedition.goto";

    private void OnMapLoaded(MapLoadingCompletedSignal signal)
    {
        var parameters = KeyValueParameters.Of((TaskParameterConstants.MAP_INDEX, signal.LoadedMapIndex));
        // Each load adds 1. The report carries the map index and nothing else, so a task can tell
        // journeys apart only by their destination.
        _taskNotifyService.NotifyProgress(TaskType, parameters, 1, QuestNotifyStrategy.Adding);
    }
}
