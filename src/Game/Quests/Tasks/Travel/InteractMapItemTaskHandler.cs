/*
 * Counts touches of map items and leads the player to the item that a task means. A touch on the
 * item and a click on its bubble both end in Report, which notifies TaskNotifyService twice,
 * without and with the item's id. MatchTaskParameters then decides which tasks a report fits, and
 * holds back side quests whose building is still in ruins. Hints come from HintableCells or,
 * failing that, from the task's own parameters.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Side;

namespace BrindleCove.Game.Quests.Tasks.Travel;

/// <summary>Touch something. Some tasks mean one thing by its id, others any of its kind, so each touch is told in both ways.</summary>
public sealed class InteractMapItemTaskHandler : BasicTaskHandler, IMapCellHintableTask, IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    public override TaskType TaskType => TaskType.InteractMapItem;

    public void Initialize()
    {
        _signalBus.Subscribe<MapItemTouchSuccessSignal>(OnTouched);
        _signalBus.Subscribe<BasicMapItemUIClickedSignal>(OnBubbleClicked);
    }

    public override void ShowHint(QuestTaskModel task)
    {
        var (mapIndex, type, subType) = (task.TaskInfo.MapIndex(), task.TaskInfo.ItemType(), task.TaskInfo.SubType());
        var id = task.TaskInfo.TaskParameters.GetOptionalParam(TaskParameterConstants.MAP_ITEM_DEFINITION_ID, "");
        // The most exact hint wins: a mended item is shown by its cell, otherwise the item with
        // the given id, and without an id whatever fits type and subtype.
        if (_hintableCells.FindMended(mapIndex, task.TaskInfo) is { } mended) TaskHintHelper.ShowPosition(mapIndex, mended.CellPos);
        else if (id == "") TaskHintHelper.ShowMapItem(mapIndex, type, subType);
        else TaskHintHelper.ShowMapItem(mapIndex, type, subType, id);
    }

    /// <summary>
    /// Here the general search comes first and the mended item is only the fallback, the reverse of
    /// the order in ShowHint.
    /// </summary>
    public MapCellHintData? GetHintableMapCell(QuestTaskModel task) =>
        _hintableCells.Find(task.TaskInfo.MapIndex(), task.TaskInfo) ?? _hintableCells.FindMended(task.TaskInfo.MapIndex(), task.TaskInfo);

    /// <summary>Wishes are about what a building does once it is mended: nobody hears a dry fountain.</summary>
    public override bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters notificationParameters, bool ignoreMapIndex) =>
        base.MatchTaskParameters(task, notificationParameters, ignoreMapIndex)
            && !(task.QuestInfo is MapSideQuestInfo && IsInRuins(task.TaskInfo));

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.interact";

    /// <summary>
    /// In ruins means that the map has at least one building of the kind and none of them is whole.
    /// With three buildings, one whole one is enough to let touches count. If the map has no data
    /// or no such building, the result is false and the touch isn't held back.
    /// </summary>
    private bool IsInRuins(TaskInfo task) =>
        task.TargetsOn(_mapPlacementDataManager.GetMapDataModel(task.MapIndex())) is { Count: > 0 } buildings
            && !buildings.Exists(_restorationManager.IsWhole);

    private void OnTouched(MapItemTouchSuccessSignal signal) => Report(signal.MapItem.Definition);
    private void OnBubbleClicked(BasicMapItemUIClickedSignal signal) => Report(signal.MapItem.Definition);

    private void Report(MapItemDefinition item)
    {
        _taskNotifyService.NotifyProgress(TaskType, ParametersOf(item), 1, QuestNotifyStrategy.Adding);
        // The parameters are fetched again instead of adding the id to the first set, which has
        // already been handed to the notify service and has to stay without an id.
        var parameters = ParametersOf(item);
        parameters.AddParam(TaskParameterConstants.MAP_ITEM_DEFINITION_ID, item.Id!);
        _taskNotifyService.NotifyProgress(TaskType, parameters, 1, QuestNotifyStrategy.Adding);
    }
}
