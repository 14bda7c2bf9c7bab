/*
 * Gets one needed item by the cheapest means that works. The routine first lets goods on their way
 * arrive, then TryCheat adds what is not to be played for, and otherwise Search hands the need to
 * one kind of job after another. Each of those jobs gets this one as its giver, and the need is
 * checked again between them. If it is still open at the end, a failure is reported.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>
/// Gets something, wherever this island has it. Goods that only the cove gives are simply there, and so are coins, energy and whatever is
/// counted like them.
/// </summary>
public sealed class AutoPlayCollectExchangeItemJob : AutoPlayJob<AutoPlayCollectExchangeItemJobParameters>
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    /// <summary>
    /// Empty when no map is active, so the jobs and reveals below get a string in any case.
    /// </summary>
    private string Map => _mapLoadManager.GetActiveMapIndex() ?? "";

    protected override IEnumerator JobRoutine()
    {
        while (_autoPlayUtils.IsOnItsWay(Job.NeededItem)) yield return null;
        // Checked only after the wait above, or goods still in flight would be collected a second
        // time.
        if (!IsNeedSatisfied())
        {
            AnimateJobStartToolTip();
            if (!TryCheat()) yield return Search();
            while (_autoPlayUtils.IsOnItsWay(Job.NeededItem)) yield return null;
            // The arrival is awaited again first, because the last job may be done before its
            // goods are counted.
            if (!IsNeedSatisfied()) _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.NeededItemIsNotCollected);
        }

        OnJobProcessDone();
    }

    protected override bool IsNeedSatisfied() => _autoPlayUtils.IsNeededResourceSatisfied(Job.NeededItem);
    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.CollectItemStart, "Item: " + Tell(Job.NeededItem), 1);

    /// <summary>
    /// True means the item was added and no search is needed. Scores are added outright. Other
    /// goods are added only if the usual search doesn't find them but a search of the base map
    /// does; a missing result counts as not found. If neither finds them, the answer is false and
    /// Search has its try.
    /// </summary>
    private bool TryCheat()
    {
        if (Job.NeededItem.Type == ExchangeType.Score) _autoPlayUtils.CheatAddItem(Job.NeededItem, AutoPlayCheatReasons.ScoreTypeNeed);
        else if (_autoPlayUtils.GetMapItemSearchResult(Job.NeededItem) is not { Found: true }
            && _autoPlayUtils.GetMapItemSearchResult(Job.NeededItem, MapTypeHelper.BaseMapIndex) is { Found: true })
            _autoPlayUtils.CheatAddItem(Job.NeededItem, AutoPlayCheatReasons.ItemLocatedInBase);
        else return false;
        return true;
    }

    /// <summary>The quickest ways first. Each ends the search as soon as there is enough.</summary>
    private IEnumerator Search()
    {
        // Taken once for the whole search. The later steps choose from this list even after
        // earlier jobs have changed the map.
        var candidates = _autoPlayUtils.GetGuidableDefinitions(_autoPlayUtils.GetMapItemSearchResult(Job.NeededItem));
        if (candidates.Exists(IsClickable))
            yield return Give<AutoPlayGetItemOnClickablesJob>(new AutoPlayGetItemOnClickablesJobParameters(Map, Job.NeededItem, this));
        // Only the first workshop is used, while the farming job below gets all the beds.
        if (!IsNeedSatisfied() && _autoPlayUtils.GetStandingItems(candidates, MapItemType.ProductionBuilding) is [var workshop, ..])
            yield return Give<AutoPlayProduceResourceItemJob>(new AutoPlayProduceResourceItemJobParameters(workshop, Job.NeededItem, this));
        if (!IsNeedSatisfied() && _autoPlayUtils.GetStandingItems(candidates, MapItemType.FarmBuilding) is { Count: > 0 } beds)
            yield return Give<AutoPlayDoFarmingJob>(new AutoPlayDoFarmingJobParameters(beds, Job.NeededItem, IsOnlyPlant: false, this));
        // The filter runs lazily, as the loop moves on, so the need is checked before each
        // encounter. With three of them and enough after the first, the other two are skipped.
        foreach (var encounter in candidates.Where(item => item.ItemType == MapItemType.Encounter && !IsNeedSatisfied()))
        {
            yield return Give<AutoPlayCompleteEncounterJob>(new AutoPlayCompleteEncounterJobParameters(Map, encounter, this));
            yield return Wait.Seconds(0.75f);
        }

        if (!IsNeedSatisfied() && _autoPlayUtils.GetStandingItems(candidates, MapItemType.FurnaceBuilding) is [var furnace, ..])
            yield return Give<AutoPlayCookInFurnaceJob>(new AutoPlayCookInFurnaceJobParameters(furnace, Job.NeededItem, this));
        // Lazy like the encounters above. Each ruin is revealed before it is looked up, and one
        // that still has no item on the map is passed over.
        foreach (var ruin in candidates.Where(item => item.ItemType == MapItemType.RestorableBuilding && !IsNeedSatisfied()))
        {
            yield return Reveal(Map, ruin.Rect.Position);
            if (_autoPlayUtils.GetMapItemById(ruin.Id) is { } standing)
                yield return Give<AutoPlayRestoreMapItemJob>(new AutoPlayRestoreMapItemJobParameters(standing, this));
        }
    }

    private static bool IsClickable(MapItemDefinition definition) =>
        AutoPlayUtils.CanBeCleared(definition) || definition.ItemType == MapItemType.ClaimableBuilding;
}
