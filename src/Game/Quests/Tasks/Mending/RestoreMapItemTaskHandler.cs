/*
 * Measures a task by how many of its buildings are restored to the end. Progress is counted from
 * the state of the map, finished sub-items included. The base class builds the hint and the title,
 * and calls back to FindToOpen and FindForTitle for the building that each is about.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.SubItems;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Mend buildings to the end.</summary>
public sealed class RestoreMapItemTaskHandler : MendingTaskHandler
{
    [Inject] private readonly ISubItemCounter _subItemCounter = null!;

    public override TaskType TaskType => TaskType.RestoreMapItem;

    public override int GetTrueProgress(QuestTaskModel task)
    {
        // Without map data nothing can be counted, and a 0 would look like lost progress.
        if (MapOf(task.TaskInfo) is not { } map) return task.Progress;
        var subType = task.TaskInfo.SubType();
        // Two finished buildings and one finished sub-item of the same subtype give 3; the sum
        // isn't capped at the target.
        return task.TaskInfo.TargetsOn(map)
            .Count(item => RestorationManager.IsRestorationFinished(task.QuestInfo.MapIndex, item.Id, subType))
            + _subItemCounter.GetFinishedRestorablesCount(map.MapDefinitionsRawData, subType);
    }

    /// <summary>
    /// One building that is ready is enough, even if the task asks for several.
    /// </summary>
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => GetMapItemDefinitions(task)
        .Exists(item => RestorationManager.IsReadyToCompleteRestorationRequirement(item, isBlueprintRequirement: false));

    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        // Completes no more buildings than the task asks for, or all of them if the map has fewer.
        foreach (var building in task.TargetsOn(MapOf(task)).Take(task.Target))
            RestorationManager.AutoCompleteRestoration(task.MapIndex(), building);
    }

    public override MapCellHintData? GetHintableMapCell(QuestTaskModel task) => HintableCells.Find(task.QuestInfo.MapIndex, task.TaskInfo);

    /// <summary>The one for which most has been handed over.</summary>
    protected override MapItemDefinition? FindToOpen(TaskInfo task)
    {
        var found = MapItemSearcher.FindAllMapItemsInMap(task.MapIndex(), task.ItemType(), task.SubType()).DirectlyInteractableItems;
        return RestorationManager.GetMostPartiallyFilled(
            found.SortByDistance(HintableCells.Viewpoint), item => !RestorationManager.IsRestorationFinished(item));
    }

    /// <summary>
    /// Prefers the building that is easiest to reach and see; the first target on the map stands
    /// in, so that there can be a title when no such building is found.
    /// </summary>
    protected override MapItemDefinition? FindForTitle(TaskInfo task) =>
        HintableCells.FindItem(task.MapIndex(), task) ?? task.TargetsOn(MapOf(task)).FirstOrDefault();
}
