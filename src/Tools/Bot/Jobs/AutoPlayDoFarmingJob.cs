/*
 * Works a group of beds in rounds until the need is met or the tries run out. In each round
 * JobStep sows the empty beds, then speeds up the growing ones and harvests the ripe ones. If
 * planting alone is asked for, the need is measured by beds sown, otherwise by goods held. The
 * popup serves to pick the recipe; sowing, speeding up and harvesting go through the farm manager,
 * and the state of each bed decides what is done with it.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>
/// Sows all free beds, lets it grow at once and brings it in. If the goods need only be planted, it ends as soon as there are beds enough.
/// </summary>
public sealed class AutoPlayDoFarmingJob : AutoPlayJob<AutoPlayDoFarmingJobParameters>
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    /// <summary>
    /// Base for the planting count. With 2 held, 5 needed and only planting asked for, 3 sown beds
    /// are enough: 2 + 3 = 5.
    /// </summary>
    private int _heldBefore;
    /// <summary>
    /// Counts beds and not goods: each bed sown adds one, whatever its recipe yields.
    /// </summary>
    private int _plantedAmount;

    /// <summary>
    /// The list must hold at least one bed; the reveal and the tooltip both use the first.
    /// </summary>
    private MapItem FirstBed => Job.FarmBuildings[0];
    private int Held => _inventoryManager.GetValue(ExchangeType.ResourceItem, Job.NeededResource.SubType);

    protected override IEnumerator JobRoutine()
    {
        // Must be read before the first check of the need and before any harvest, or goods brought
        // in by this job would be counted as held from the start.
        _heldBefore = Held;
        yield return Reveal(FirstBed.Definition.MapIndex, FirstBed.Definition.Rect.Position);
        for (var tries = 0; tries < JOB_TRY_LIMIT && !IsNeedSatisfied(); tries++) yield return JobSpecificProcess(JobStep());
        OnJobProcessDone();
    }

    /// <summary>What it brings in to have free beds again doesn't count as planted once more.</summary>
    protected override bool IsNeedSatisfied() =>
        (Job.IsOnlyPlant ? _heldBefore + _plantedAmount : Held) >= Job.NeededResource.Value;

    protected override void OnJobProcessDone()
    {
        base.OnJobProcessDone();
        _autoPlayPopupHandler.HideActiveAutoPlayPopup();
    }

    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.FarmingStart, $"Farm: {FirstBed.Definition.Id} \n{Tell(Job.NeededResource)}", 1);

    /// <summary>
    /// Beds may be busy when the job begins. If none is empty, this round only speeds up and
    /// harvests, and the next one finds them free to sow.
    /// </summary>
    private IEnumerator JobStep()
    {
        _popupManager.HideActivePopups();
        AnimateJobStartToolTip();
        yield return Wait.Seconds(0.5f);
        if (InState(FarmState.Empty) is [var free, ..]) // a window over anything else offers no seeds
        {
            var popup = OpenPopup(free);
            yield return Wait.Seconds(1);
            yield return Plant(ChooseRecipe(popup));
        }

        // When only planting is asked for, this leaves the beds growing once enough are sown.
        if (IsNeedSatisfied()) yield break;
        yield return SpeedUp();
        yield return Harvest();
    }

    private FarmPopup? OpenPopup(MapItem bed) => _autoPlayPopupHandler.ShowPopup<FarmPopup>(new FarmPopupData(bed));

    private FarmRecipe ChooseRecipe(FarmPopup? popup)
    {
        var area = popup?.RecipeSelectArea;
        area?.SelectResourceItem(Job.NeededResource.SubType);
        // A popup that didn't open, goods it doesn't offer and a locked recipe all fail this one
        // test and report the same failure.
        if (area?.GetItems().Find(item => item.ItemType == Job.NeededResource.SubType) is not FarmRecipeSelectItem item || item.IsLocked())
        {
            _autoPlayFailureHandler.ThrowException("FarmSelectItem Is Locked");
            return null;
        }

        return item.Recipe;
    }

    private IEnumerator Plant(FarmRecipe recipe)
    {
        // The list is made before the loop, so beds that stop being empty while it sows don't
        // disturb it.
        foreach (var bed in InState(FarmState.Empty))
        {
            // Asked again for each bed, since sowing the last one may have used up what the recipe
            // takes. The beds left over stay empty for this round.
            if (!_farmManager.IsRecipeReady(recipe)) yield break;
            _farmManager.StartFarm(bed.Definition, recipe);
            _plantedAmount++;
            if (IsNeedSatisfied()) yield break;
            yield return Wait.Seconds(0.5f);
        }
    }

    private IEnumerator SpeedUp()
    {
        // Goes by state alone, so beds growing something else are hurried and cleared as well.
        foreach (var bed in InState(FarmState.Producing))
        {
            _popupManager.HideActivePopups();
            OpenPopup(bed);
            yield return Wait.Seconds(0.75f);
            if (StateOf(bed) != FarmState.Producing) continue; // it has ripened meanwhile
            // The price is asked only now, after the wait and the second look at the state, and
            // exactly that much is added before it is spent.
            var gems = _farmManager.GetCompleteWithGemAmount(bed.Definition);
            _autoPlayUtils.CheatAddItem(new(ExchangeType.Score, ScoreType.Gem, gems), AutoPlayCheatReasons.FarmComplete);
            _farmManager.CompleteWithGem(bed.Definition);
            yield return Wait.Seconds(0.5f);
        }
    }

    private IEnumerator Harvest()
    {
        _popupManager.HideActivePopups();
        // Takes beds that ripened by themselves along with those just paid for.
        foreach (var bed in InState(FarmState.Complete))
        {
            yield return Wait.Seconds(0.75f);
            _farmManager.ClaimCompletedFarm(bed.Definition);
            yield return Wait.Seconds(0.5f);
        }
    }

    private List<MapItem> InState(FarmState state) => [.. Job.FarmBuildings.Where(bed => StateOf(bed) == state)];
    private FarmState StateOf(MapItem bed) => _farmManager.GetFarmModel(bed.Definition).State;
}
