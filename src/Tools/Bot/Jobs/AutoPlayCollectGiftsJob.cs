/*
 * Looks for chests on the active map that can be interacted with directly and gives a removal job
 * for each one still standing. It meets no need and reports no failure: without a reachable chest
 * it is done at once.
 */
using System.Collections;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Opens the chests within reach. Nobody gives this job: who wants it waits for its routine.</summary>
public sealed class AutoPlayCollectGiftsJob : AutoPlayJob
{
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;

    protected override IEnumerator JobRoutine()
    {
        var chests =
            _mapItemSearcher.FindAllMapItemsInMap(_mapLoadManager.GetActiveMapIndex() ?? "", MapItemType.Chest).DirectlyInteractableItems;
        // One chest within reach is enough to begin. The loop then takes the whole list and looks
        // each chest up again, so those gone meanwhile are skipped.
        if (chests.Exists(_navigationManager.CanReach))
        {
            AnimateJobStartToolTip();
            yield return Wait.Seconds(0.75f);
            foreach (var chest in chests)
                if (_autoPlayUtils.GetMapItemById(chest.Id) is { } standing)
                    yield return Give<AutoPlayRemoveMapItemJob>(new AutoPlayRemoveMapItemJobParameters(standing, this));
        }

        OnJobProcessDone();
    }

    /// <summary>
    /// There is no amount to reach, so the need counts as met from the start.
    /// </summary>
    protected override bool IsNeedSatisfied() => true;
    protected override void AnimateJobStartToolTip() => ToolTips.Animate(AutoPlayToolTipReason.CollectGift, "", 1);
}
