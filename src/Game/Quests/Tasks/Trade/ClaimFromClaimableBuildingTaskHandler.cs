/*
 * Matches reports of claimed goods against tasks that list several subtypes, and leads the player
 * to such a building on the task's own island.
 */
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks.Trade;

/// <summary>Take what wells and other givers give, on the island that the task names.</summary>
public sealed class ClaimFromClaimableBuildingTaskHandler : BasicTaskHandler
{
    public override TaskType TaskType => TaskType.ClaimFromClaimableBuilding;

    /// <summary>
    /// The caller's ignoreMapIndex goes no further: the match gets false whatever was asked,
    /// because the task is bound to its island.
    /// </summary>
    public override bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters notificationParameters, bool ignoreMapIndex) =>
        MatchesWithArrayParameters(task, notificationParameters, ignoreMapIndex: false);

    public override void ShowHint(QuestTaskModel task) =>
        TaskHintHelper.ShowMapItem(task.TaskInfo.Givers(), task.TaskInfo.MapIndex());

    protected override string GetTitleKey(QuestTaskModel task) => "task.claim.fromclaimable";
}
