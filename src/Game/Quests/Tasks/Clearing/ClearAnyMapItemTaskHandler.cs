/*
 * Counts clearing of whatever kind from reports alone: the inherited GetTrueProgress only hands
 * back the progress that the task already has.
 */
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks.Clearing;

public sealed class ClearAnyMapItemTaskHandler : BasicTaskHandler
{
    public override TaskType TaskType => TaskType.ClearAnyMapItem;

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowAnyClearableMapItem(task.QuestInfo.MapIndex);
    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.clear.any";
}
