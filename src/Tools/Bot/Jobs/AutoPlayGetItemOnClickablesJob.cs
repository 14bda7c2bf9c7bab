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
            yield return Clear(Search()?.DirectlyInteractableItems ?? [], isRevealed: true);
            yield return Claim(Search()?.DirectlyInteractableItems ?? []);
            yield return Clear(Utils.GetGuidableDefinitions(Search()), isRevealed: true);
            for (var tries = 0; tries < JOB_TRY_LIMIT && !IsNeedSatisfied()
                && Utils.GetGuidableDefinitions(Search()).Exists(AutoPlayUtils.CanBeCleared); tries++)
            {
                yield return JobSpecificProcess(RevealEnergyAccessibles(Search()));
                yield return Clear(Utils.GetGuidableDefinitions(Search()), isRevealed: false);
            }

            yield return Claim(Utils.GetGuidableDefinitions(Search()));
            if (!IsNeedSatisfied())
            {
                var needed = string.Create(
                    CultureInfo.InvariantCulture,
                    $"Needed Resource: {Utils.GetItemName(Job.NeededItem.Type, Job.NeededItem.SubType)}, Amount: {Job.NeededItem.Value}");
                Failures.ThrowException(AutoPlayFailureReasons.ClickableIsNotCollected, needed);
            }
        }

        OnJobProcessDone();
    }

    protected override bool IsNeedSatisfied() => Utils.IsNeededResourceSatisfied(Job.NeededItem);
    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.GetItemOnClickable, "Item: " + Tell(Job.NeededItem), 1);

    private MapItemSearchResult? Search() => Utils.GetMapItemSearchResult(Job.NeededItem);

    /// <summary>As many as are missing beside those in sight.</summary>
    private IEnumerator RevealEnergyAccessibles(MapItemSearchResult? found)
    {
        if (found == null) yield break;
        var missing = Utils.GetMissingAmountOfExchangeItem(Job.NeededItem) - found.DirectlyInteractableItems.Count;
        foreach (var item in found.EnergyAccessibleItems.Take(Math.Max(0, missing)).ToList())
            yield return Reveal(Job.MapIndex, item.Rect.Position);
    }

    private IEnumerator Clear(IEnumerable<MapItemDefinition> items, bool isRevealed)
    {
        foreach (var item in GetClearables(items))
        {
            if (IsNeedSatisfied()) yield break;
            if (!isRevealed) yield return Reveal(Job.MapIndex, item.Rect.Position);
            if (Utils.GetMapItemById(item.Id) is not { } standing || !standing.Object.ActiveInHierarchy) continue;
            yield return Give<AutoPlayRemoveMapItemJob>(new AutoPlayRemoveMapItemJobParameters(standing, this));
            yield return Wait.Seconds(0.5f); // until the goods have arrived
        }
    }

    private IEnumerator Claim(IEnumerable<MapItemDefinition> items)
    {
        var giver = GetClaimableBuildings(items).FirstOrDefault();
        if (Utils.GetMapItemById(giver?.Id) is not { } building) yield break;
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

    private IEnumerator ClaimOnClaimableBuilding(MapItem mapItem)
    {
        var definition = mapItem.Definition;
        Utils.MoveAndNormalizedZoom(definition);
        yield return Wait.Seconds(0.5f);
        if (_claimableManager.HasClaimRequirement(definition) && !_claimableManager.IsClaimRequirementReady(definition))
            yield return Pay(_claimableManager.GetClaimRequirement(definition));
        yield return Wait.Seconds(0.5f);
        var behaviour = mapItem.GetMapItemBehaviour<ClaimableMapItemBehaviour>();
        behaviour?.MapItemOnClickHandler();
        if (!_claimableManager.CanSkipWithGem(definition) || !_claimableManager.IsTimerExistForMapItem(definition)) yield break;
        yield return Wait.Seconds(0.75f);
        var gems = _claimableManager.GetSkipWithGemAmount(definition);
        Utils.CheatAddItem(new(ExchangeType.Score, ScoreType.Gem, gems), AutoPlayCheatReasons.SpeedUpClaim);
        _claimableManager.SkipWithGem(definition, gems);
        yield return Wait.Seconds(0.75f);
        behaviour?.MapItemOnClickHandler();
    }

    private Wait Pay(ExchangeData requirement)
    {
        switch (requirement.Type)
        {
            case ExchangeType.ResourceItem:
                return Collect(requirement);
            case ExchangeType.Score:
                Utils.CheatAddItem(requirement, AutoPlayCheatReasons.ClaimRequirement);
                return AllJobs;
            default:
                Failures.ThrowException("Not implemented type of claim requirement!");
                return AllJobs;
        }
    }
}
