/*
 * Finds a building whose upgrade stage equals the task's true progress and gives it one upgrade
 * job for each stage up to the target.
 */
using System.Collections;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Jobs;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Builds on, a step at a time.</summary>
public sealed class AutoPlayUpgradeTaskHandler : AutoPlayTaskHandler
{
    [Inject] private readonly IBuildingUpgradeManager _upgradeManager = null!;

    public override TaskType TaskType => TaskType.Upgrade;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        GameHandlerOf(task).ShowHint(task);
        yield return Wait.Seconds(1);
        var stage = TrueProgressOf(task);
        if (stage >= info.Target) yield break;
        // Progress is read as a stage here: at progress 2 only a building at stage 2 will do, and
        // without one Play ends quietly.
        var building = _autoPlayUtils.GetGuidableDefinitions(FindHere(info.ItemType(), info.SubType()))
            .Find(item => _upgradeManager.GetUpgradeStage(item) == stage);
        if (building == null) yield break;
        // Counts the jobs given and doesn't read the stage again: from 1 to a target of 3 that
        // makes two rounds. Each job is told the final target, not the next stage.
        for (; stage < info.Target; stage++)
        {
            yield return Reveal(task.QuestInfo.MapIndex, building.Rect.Position);
            yield return Wait.Seconds(1);
            if (_autoPlayUtils.GetMapItemById(building.Id) is not { } item) yield break;
            yield return Give<AutoPlayUpgradeBuildingJob>(new AutoPlayUpgradeBuildingJobParameters(item, info.Target, this));
            yield return Wait.Seconds(1);
        }
    }
}
