/*
 * Follows one building, the first target on the task's map, through its stages of restoration.
 * Progress, readiness, title and automatic completion find it through BuildingOf, while the hint
 * looks for an unfinished one that can be interacted with.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Mend a building up to some stage.</summary>
public sealed class PartialRestoreMapItemTaskHandler : MendingTaskHandler
{
    public override TaskType TaskType => TaskType.PartialRestoreMapItem;

    /// <summary>
    /// Without a building there is no stage to read, so the stored progress stands.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task) =>
        BuildingOf(task.TaskInfo) is { } building ? RestorationManager.GetRestorationStage(building) : task.Progress;

    public override bool IsTaskReadyToComplete(QuestTaskModel task) =>
        BuildingOf(task.TaskInfo) is { } building
        && RestorationManager.IsReadyToCompleteRestorationRequirement(building, isBlueprintRequirement: false);

    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        // The target is a stage here, not a number of buildings.
        if (BuildingOf(task) is { } building) RestorationManager.AutoCompleteStages(building, task.Target);
    }

    public override MapCellHintData? GetHintableMapCell(QuestTaskModel task) => HintableCells.Find(task.TaskInfo.MapIndex(), task.TaskInfo);

    /// <summary>
    /// The search names no map; ShowHint in the base class calls this only while the task's map is
    /// the active one.
    /// </summary>
    protected override MapItemDefinition? FindToOpen(TaskInfo task) => MapItemSearcher.FindMapItem(task.ItemType(), task.SubType())
        .DirectlyInteractableItems.Find(item => !RestorationManager.IsRestorationFinished(item));

    protected override MapItemDefinition? FindForTitle(TaskInfo task) => BuildingOf(task);

    private MapItemDefinition? BuildingOf(TaskInfo task) => task.TargetsOn(MapOf(task)).FirstOrDefault();
}
