/*
 * Gets a needed item by clearing things on the map and by claiming from buildings. The routine
 * goes from near to far: it reveals what energy can reach, clears and claims what can be
 * interacted with directly, then clears whatever else the search can guide to, and claims from
 * that last. Search is asked anew for each step, because clearing and revealing change what can be
 * found. Clear and Claim check the need as they go, so steps that are no longer needed pass
 * quickly, and a need still open at the end is reported.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Gets something from what gives it at a tap: things that can be cleared, wells and the like.</summary>
public sealed class AutoPlayGetItemOnClickablesJob : AutoPlayJob<AutoPlayGetItemOnClickablesJobParameters>
{
    [Inject] private readonly IClaimableManager _claimableManager = null!;

    protected override IEnumerator JobRoutine()
    {
        if (!IsNeedSatisfied())
        {
            AnimateJobStartToolTip();
            yield return RevealEnergyAccessibles(Search());
            // No search result means an empty list, and the step does nothing. The items are taken
            // as already in sight, so none is revealed again.
            yield return Clear(Search()?.DirectlyInteractableItems ?? [], isRevealed: true);
            yield return Claim(Search()?.DirectlyInteractableItems ?? []);
            yield return Clear(_autoPlayUtils.GetGuidableDefinitions(Search()), isRevealed: true);
            // Runs only while something clearable is left. Each round searches afresh, since
            // clearing one thing may open the way to the next, and the try limit stops it if
            // things stay that cannot be cleared.
            for (var tries = 0; tries < JOB_TRY_LIMIT && !IsNeedSatisfied()
                && _autoPlayUtils.GetGuidableDefinitions(Search()).Exists(AutoPlayUtils.CanBeCleared); tries++)
            {
                yield return JobSpecificProcess(RevealEnergyAccessibles(Search()));
                yield return Clear(_autoPlayUtils.GetGuidableDefinitions(Search()), isRevealed: false);
            }

            yield return Claim(_autoPlayUtils.GetGuidableDefinitions(Search()));
            if (!IsNeedSatisfied())
            {
                var name = _autoPlayUtils.GetItemName(Job.NeededItem.Type, Job.NeededItem.SubType);
                var needed = string.Create(CultureInfo.InvariantCulture, $"Needed Resource: {name}, Amount: {Job.NeededItem.Value}");
                _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.ClickableIsNotCollected, needed);
            }
        }

        OnJobProcessDone();
    }

    protected override bool IsNeedSatisfied() => _autoPlayUtils.IsNeededResourceSatisfied(Job.NeededItem);
    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.GetItemOnClickable, "Item: " + Tell(Job.NeededItem), 1);

    /// <summary>
    /// May be null when nothing is found; the direct lists fall back to empty and
    /// RevealEnergyAccessibles ends at once.
    /// </summary>
    private MapItemSearchResult? Search() => _autoPlayUtils.GetMapItemSearchResult(Job.NeededItem);

    /// <summary>As many as are missing beside those in sight.</summary>
    private IEnumerator RevealEnergyAccessibles(MapItemSearchResult? searchResult)
    {
        if (searchResult == null) yield break;
        // Counts each thing in sight as one unit. With 5 missing and 2 in sight, 3 are revealed;
        // with 6 in sight the result is -1, which the next line raises to 0.
        var missing = _autoPlayUtils.GetMissingAmountOfExchangeItem(Job.NeededItem) - searchResult.DirectlyInteractableItems.Count;
        foreach (var item in searchResult.EnergyAccessibleItems.Take(Math.Max(0, missing)).ToList())
            yield return Reveal(Job.MapIndex, item.Rect.Position);
    }

    private IEnumerator Clear(IEnumerable<MapItemDefinition> items, bool isRevealed)
    {
        foreach (var item in GetClearables(items))
        {
            // Asked before each item, so nothing more is cleared than the need takes.
            if (IsNeedSatisfied()) yield break;
            if (!isRevealed) yield return Reveal(Job.MapIndex, item.Rect.Position);
            // Things that are gone from the map or switched off are skipped, and the loop goes on
            // with the next.
            if (_autoPlayUtils.GetMapItemById(item.Id) is not { } standing || !standing.Object.ActiveInHierarchy) continue;
            yield return Give<AutoPlayRemoveMapItemJob>(new AutoPlayRemoveMapItemJobParameters(standing, this));
            yield return Wait.Seconds(0.5f); // until the goods have arrived
        }
    }

    /// <summary>
    /// Uses only the first claimable building in the list and claims from it again and again, until
    /// there is enough or the tries run out.
    /// </summary>
    private IEnumerator Claim(IEnumerable<MapItemDefinition> items)
    {
        var giver = GetClaimableBuildings(items).FirstOrDefault();
        if (_autoPlayUtils.GetMapItemById(giver?.Id) is not { } building) yield break;
        for (var tries = 0; tries < JOB_TRY_LIMIT && !IsNeedSatisfied(); tries++)
        {
            yield return ClaimOnClaimableBuilding(building);
            yield return Wait.Seconds(0.5f);
        }
    }

    private static List<MapItemDefinition> GetClearables(IEnumerable<MapItemDefinition> definitions) =>
        [.. definitions.Where(AutoPlayUtils.CanBeCleared)];

    private static List<MapItemDefinition> GetClaimableBuildings(IEnumerable<MapItemDefinition> definitions) =>
        [.. definitions.Where(item => item.ItemType == MapItemType.ClaimableBuilding)];

    /// <summary>
    /// One claim, with the rest that may follow it. A building without a timer is tapped; if it has
    /// a timer afterwards and can be skipped, the timer is paid off and the building tapped a
    /// second time. One that was resting from the start misses the first tap and gets only the
    /// second.
    /// </summary>
    private IEnumerator ClaimOnClaimableBuilding(MapItem mapItem)
    {
        var definition = mapItem.Definition;
        _autoPlayUtils.MoveAndNormalizedZoom(definition);
        yield return Wait.Seconds(0.5f);
        // Paid only if there is a requirement and it isn't ready yet, so goods already held aren't
        // collected twice.
        if (_claimableManager.HasClaimRequirement(definition) && !_claimableManager.IsClaimRequirementReady(definition))
            yield return Pay(_claimableManager.GetClaimRequirement(definition));
        yield return Wait.Seconds(0.5f);
        // Null if the item has no such behaviour; the taps are then left out, while the timer is
        // still handled.
        var behaviour = mapItem.Behavivours.OfType<ClaimableMapItemBehaviour>().FirstOrDefault();
        // A tap on one that rests brings nothing, but may open a window
        if (!_claimableManager.IsTimerExistForMapItem(definition)) behaviour?.MapItemOnClickHandler();
        // The timer is looked up again because the tap above may have started it.
        if (!_claimableManager.CanSkipWithGem(definition) || !_claimableManager.IsTimerExistForMapItem(definition)) yield break;
        yield return Wait.Seconds(0.75f);
        // The same figure is added and then spent, so it is read once, before both.
        var gems = _claimableManager.GetSkipWithGemAmount(definition);
        _autoPlayUtils.CheatAddItem(new(ExchangeType.Score, ScoreType.Gem, gems), AutoPlayCheatReasons.SpeedUpClaim);
        _claimableManager.SkipWithGem(definition, gems);
        yield return Wait.Seconds(0.75f);
        behaviour?.MapItemOnClickHandler();
    }

    /// <summary>
    /// Returns what the caller has to wait for. Goods must be collected by further jobs, while a
    /// score is added on the spot. Other types are reported as a failure, so a new kind of
    /// requirement needs its own case here.
    /// </summary>
    private Wait Pay(ExchangeData requirement)
    {
        switch (requirement.Type)
        {
            case ExchangeType.ResourceItem:
                return Collect(requirement);
            case ExchangeType.Score:
                _autoPlayUtils.CheatAddItem(requirement, AutoPlayCheatReasons.ClaimRequirement);
                return AllJobs;
            default:
                _autoPlayFailureHandler.ThrowException("Not implemented type of claim requirement!");
                return AllJobs;
        }
    }
}
