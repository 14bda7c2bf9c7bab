/*
 * Matches reports about any of several kinds of building that the task lists. The comparison is
 * the array one of TaskHandler, so one listed subtype is enough and a report may carry further
 * parameters.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Mend buildings of several kinds.</summary>
public sealed class RestoreMapItemMultipleTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    public override TaskType TaskType => TaskType.RestoreMapItemMultiple;

    public override bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters notificationParameters, bool ignoreMapIndex) =>
        MatchesWithArrayParameters(task, notificationParameters, ignoreMapIndex);

    public override void ShowHint(QuestTaskModel task)
    {
        var mapIndex = task.TaskInfo.MapIndex();
        // For an event map the name of the current event map replaces the index that the task
        // holds.
        TaskHintHelper.ShowMapItem(task.TaskInfo.Kinds(),
            MapTypeHelper.IsEvent(mapIndex) ? _mapEventManager.GetCurrentEventMapName() : mapIndex);
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.restore.multiple";
}
