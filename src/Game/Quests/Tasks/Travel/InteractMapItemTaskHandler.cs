using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks.Travel;

/// <summary>Touch something. Some tasks mean one thing by its id, others any of its kind, so each touch is told in both ways.</summary>
public sealed class InteractMapItemTaskHandler : BasicTaskHandler, IMapCellHintableTask, IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;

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
        if (_hintableCells.FindMended(mapIndex, task.TaskInfo) is { } mended) TaskHintHelper.ShowPosition(mapIndex, mended.CellPos);
        else if (id == "") TaskHintHelper.ShowMapItem(mapIndex, type, subType);
        else TaskHintHelper.ShowMapItem(mapIndex, type, subType, id);
    }

    public MapCellHintData? GetHintableMapCell(QuestTaskModel task) =>
        _hintableCells.Find(task.TaskInfo.MapIndex(), task.TaskInfo) ?? _hintableCells.FindMended(task.TaskInfo.MapIndex(), task.TaskInfo);

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.interact";

    private void OnTouched(MapItemTouchSuccessSignal signal) => Report(signal.MapItem.Definition);
    private void OnBubbleClicked(BasicMapItemUIClickedSignal signal) => Report(signal.MapItem.Definition);

    private void Report(MapItemDefinition item)
    {
        _taskNotifyService.NotifyProgress(TaskType, ParametersOf(item), 1, QuestNotifyStrategy.Adding);
        var parameters = ParametersOf(item);
        parameters.AddParam(TaskParameterConstants.MAP_ITEM_DEFINITION_ID, item.Id!);
        _taskNotifyService.NotifyProgress(TaskType, parameters, 1, QuestNotifyStrategy.Adding);
    }
}
