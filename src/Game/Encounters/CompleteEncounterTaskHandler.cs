/*
 * Answers for quest tasks that ask the player to complete encounters: their progress, hint,
 * picture, title and automatic completion. It keeps no count of its own. Progress is counted anew
 * from the targets on the task's map and from sub-items, and the encounter manager decides which
 * encounter is completed.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.SubItems;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Encounters;

public sealed class CompleteEncounterTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IEncounterManager _encounterManager = null!;
    [Inject] private readonly ISubItemCounter _subItemCounter = null!;

    public override TaskType TaskType => TaskType.CompleteEncounter;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _mapPlacementDataManager, _encounterManager];

    public override int GetTrueProgress(QuestTaskModel task)
    {
        // Without a model of the map there is nothing to count, so the stored progress stands
        // instead of falling back to 0.
        if (_mapPlacementDataManager.GetMapDataModel(task.TaskInfo.MapIndex()) is not { } map) return task.Progress;
        // Two completed targets and one completed sub-item give 3. The sum isn't capped at the
        // task's target here.
        return task.TaskInfo.TargetsOn(map).Count(_encounterManager.IsEncounterCompleted)
            + _subItemCounter.GetCompletedEncountersCount(map.MapDefinitionsRawData, task.TaskInfo.SubType());
    }

    /// <summary>
    /// The predicate keeps the hint from leading to somebody who has already been helped.
    /// </summary>
    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowMapItem(
        task.TaskInfo.ItemType(), task.TaskInfo.SubType(), IsMapItemHintable);

    /// <summary>Somebody there still waits for help.</summary>
    public bool IsMapItemHintable(MapItemDefinition definition) =>
        definition.ItemType.IsEncounter() && !_encounterManager.IsEncounterCompleted(definition);

    public override void SetThumbnailSprite(Image image, QuestTaskModel task) =>
        SetThumbnailSprite(image, task.TaskInfo.ThumbnailName,
            ThumbnailPrefix + "Encounter_" + _encounterManager.GetPlayerActionType(task.TaskInfo.SubType()));

    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        // With a target of 2 and five encounters on the map, the first two are taken; if there are
        // fewer than the target, all of them.
        foreach (var encounter in task.TargetsOn(_mapPlacementDataManager.GetMapDataModel(mapIndex)).Take(task.Target))
            _encounterManager.AutoCompleteEncounter(mapIndex, encounter);
    }

    protected override string GetTitleKey(QuestTaskModel task) =>
        _encounterManager.GetStoryQuestTaskTranslationKey(task.TaskInfo.SubType());
}
