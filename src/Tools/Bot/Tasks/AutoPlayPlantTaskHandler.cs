/*
 * Works out how much is still to be sown, finds the farm buildings that can take it and gives them
 * all to a single farming job that only plants.
 */
using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Jobs;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Sows, and doesn't wait for the harvest.</summary>
public sealed class AutoPlayPlantTaskHandler : AutoPlayTaskHandler
{
    public override TaskType TaskType => TaskType.Plant;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        var missing = info.Target - TrueProgressOf(task);
        if (missing <= 0) yield break;
        GameHandlerOf(task).ShowHint(task);
        yield return Wait.Seconds(1);
        // A total including the storage: 3 missing with 5 stored make 8.
        var needed = More(info.Goods(), missing);
        var beds = _autoPlayUtils.GetStandingItems(
            _autoPlayUtils.GetGuidableDefinitions(_autoPlayUtils.GetMapItemSearchResult(needed)), MapItemType.FarmBuilding);
        // Without a standing bed no job is given and Play ends normally, so the task is reported
        // as ended though nothing was sown.
        if (beds.Count > 0)
            yield return Give<AutoPlayDoFarmingJob>(new AutoPlayDoFarmingJobParameters(beds, needed, IsOnlyPlant: true, this));
    }
}
