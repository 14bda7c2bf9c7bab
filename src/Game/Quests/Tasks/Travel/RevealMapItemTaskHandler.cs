/*
 * Judges whether an item of the named kind can be reached, and opens the way to one when the task
 * is completed automatically. Progress isn't built from reports alone: GetTrueProgress asks the
 * navigation about the items on the map. AutoCompleteTask marks a target as unlocked through
 * UnlockManager, and hints use the same type and subtype.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Quests.Tasks.Travel;

/// <summary>Something is found once one can walk up to it.</summary>
public sealed class RevealMapItemTaskHandler : BasicTaskHandler, IMapCellHintableTask
{
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;

    public override TaskType TaskType => TaskType.RevealMapItem;

    protected override IEnumerable<IService> Needs =>
        [.. base.Needs, _navigationManager, _mapPlacementDataManager, _mapClearDataManager, _unlockManager];

    /// <summary>
    /// One reachable item of the kind fulfils the task at once: with a Target of 3 the result is 3,
    /// not 1. Otherwise the counted progress stands.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task)
    {
        var (mapIndex, type, subType) = (task.TaskInfo.MapIndex(), task.TaskInfo.ItemType(), task.TaskInfo.SubType());
        var isFound = _mapPlacementDataManager.GetMapDataModel(mapIndex)?.MapItemDefinitionsByMainPosition.Values.Any(item =>
            item.ItemType == type && item.ItemSubType == subType && _navigationManager.CanReachOnceCalculated(item));
        // Without map data isFound is null, not false; the comparison with true treats both alike
        // and falls back to the counted progress.
        return isFound == true ? task.TaskInfo.Target : task.Progress;
    }

    public override void ShowHint(QuestTaskModel task) =>
        TaskHintHelper.ShowMapItem(task.TaskInfo.MapIndex(), task.TaskInfo.ItemType(), task.TaskInfo.SubType());

    /// <summary>Whatever keeps it out of reach will be taken away when its island is loaded.</summary>
    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        // The map comes from the task's own parameters, not from the mapIndex argument. Without
        // its data nothing can be unlocked, and the method ends without a log entry.
        if (_mapPlacementDataManager.GetMapDataModel(task.MapIndex()) is not { } map) return;
        // Designers may have placed several of the kind; the first whose position isn't cleared
        // yet is taken. If all are cleared, or none was placed, the error below is logged.
        var target = task.TargetsOn(map).Find(item => !_mapClearDataManager.IsPositionCleared(task.MapIndex(), item.Rect.Position));
        if (target is not null) _unlockManager.SetMapItemUnlocked(target);
        else LogManager.sendLogErrorEvent(
            "Cannot find mapItem for RevealMapItemTask for autoComplete", LogPriority.HIGH, nameof(RevealMapItemTaskHandler),
            nameof(AutoCompleteTask));
    }

    public MapCellHintData? GetHintableMapCell(QuestTaskModel task) => _hintableCells.Find(task.QuestInfo.MapIndex, task.TaskInfo);

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.find";
}
