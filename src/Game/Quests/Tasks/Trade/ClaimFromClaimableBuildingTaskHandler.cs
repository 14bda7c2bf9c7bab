using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks.Trade;

/// <summary>Take what wells and other givers give, on the island that the task names.</summary>
public sealed class ClaimFromClaimableBuildingTaskHandler : BasicTaskHandler
{
    public override TaskType TaskType => TaskType.ClaimFromClaimableBuilding;

    public override bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters notificationParameters, bool ignoreMapIndex) =>
        MatchesWithArrayParameters(task, notificationParameters, ignoreMapIndex: false);

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowMapItem(
        [.. task.TaskInfo.SubTypes().Select(subType => new MapItemTypeTuple(MapItemType.ClaimableBuilding, subType))],
        task.TaskInfo.MapIndex());

    protected override string GetTitleKey(QuestTaskModel task) => "task.claim.fromclaimable";
}
