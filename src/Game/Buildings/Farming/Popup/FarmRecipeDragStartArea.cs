/*
 * Turns one crop of the farm window into seeds that can be dragged over empty beds or sown over
 * the field in one go. The sweep itself runs in BedSweepArea; the overrides here tell it the price
 * of a bed, whether another can be paid for and which beds are still empty. The start and end
 * signals bracket a drag, and SweepHint stops its hint for good once it hears the first.
 */
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>Seeds under the finger.</summary>
public sealed class FarmRecipeDragStartArea : BedSweepArea
{
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly FieldRound _round = null!;
    [Inject] private readonly RecipeQuests _recipeQuests = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override void OnPointerDown(PointerEvent e)
    {
        if (SelectItem.IsLevelLocked)
            _tooltip.AnimateShow("top.tooltip.productionitemlocked", SelectItem.TellLevel(SelectItem.UnlockLevel));
        else if (SelectItem.IsQuestRequirementLocked) _recipeQuests.TellMissing(Recipe);
    }

    public override void UseOnce()
    {
        // FieldRound sows bed by bed and ignores a repeated call while its round for this window
        // still runs.
        if (!Window.HasJustHarvested) _round.Sow(Window, Recipe);
    }

    protected override int Price => Recipe.SeedPrice;
    protected override bool CanPay => _farmManager.IsRecipeReady(Recipe);
    protected override bool IsDone => Window.FindBeds(FarmState.Empty).Count == 0;
    protected override bool IsEmpty(MapItem bed) => _farmManager.GetFarmModel(bed.Definition).State == FarmState.Empty;

    protected override MapItem? FindBed(Hit hit) => Window.FindBed(hit);

    protected override bool Plant(MapItem bed)
    {
        _farmManager.StartFarm(bed.Definition, Recipe);
        return true;
    }

    protected override void BeginDrag()
    {
        base.BeginDrag();
        SignalBus.Fire<FarmRecipeDragStartedSignal>();
    }

    protected override void CancelDrag(SceneObject? draggedItemObj, Action onComplete)
    {
        SignalBus.Fire<FarmRecipeDragEndedSignal>();
        base.CancelDrag(draggedItemObj, onComplete);
    }

    /// <summary>While there is something to sow, the seeds stay in reach. Else whoever takes them up again would drag the map.</summary>
    protected override void EndSweep()
    {
        SignalBus.Fire<FarmRecipeDragEndedSignal>();
        // The base ends the sweep only when the recipe isn't ready or no empty bed is left. With
        // two beds still empty and coins for one, the seeds come back for another drag.
        if (!CanPay || IsDone)
        {
            base.EndSweep();
            return;
        }

        SelectItem.ShowIcon();
        Window.ShowContent(true);
    }

    private FarmPopup Window => FarmPopup.Of(this);

    /// <summary>
    /// The cast throws if this area ever sits on a select item of another kind.
    /// </summary>
    private FarmRecipe Recipe => ((FarmRecipeSelectItem)SelectItem).Recipe;
}
