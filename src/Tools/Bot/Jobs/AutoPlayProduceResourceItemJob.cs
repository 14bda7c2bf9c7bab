/*
 * Makes one workshop produce the needed goods in repeated rounds. JobRoutine runs JobStep until
 * the need is met or its tries are used up, and a round opens the popup, gathers ingredients,
 * starts the recipe, finishes it with gems and claims the result. The rounds go through
 * JobSpecificProcess, so StopProcess can stop them and a failure inside one reaches JobRoutine.
 * Selecting and claiming both work on the open ProductionPopup, which is why the popup is opened
 * again after ingredients have been gathered.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Jobs;

/// <summary>Has a workshop make goods until there are enough, and skips the waiting with gems.</summary>
public sealed class AutoPlayProduceResourceItemJob : AutoPlayJob<AutoPlayProduceResourceItemJobParameters>
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;

    private MapItemDefinition Building => Job.ProductionBuilding.Definition;

    protected override IEnumerator JobRoutine()
    {
        // The need is checked before each round, so if there are enough goods already, none runs
        // and the job is done at once.
        for (var tries = 0; tries < JOB_TRY_LIMIT && !IsNeedSatisfied(); tries++) yield return JobSpecificProcess(JobStep());
        if (!IsNeedSatisfied())
            _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.ItemIsNotProduced,
                "Item: " + _autoPlayUtils.GetResourceItemName(Job.NeededResource.SubType));
        OnJobProcessDone();
    }

    protected override bool IsNeedSatisfied() => _autoPlayUtils.IsNeededResourceSatisfied(Job.NeededResource);
    protected override void AnimateJobStartToolTip() =>
        ToolTips.Animate(AutoPlayToolTipReason.ProduceItemStart, "Item: " + Tell(Job.NeededResource), 1);

    private IEnumerator JobStep()
    {
        yield return Reveal(Building.MapIndex, Building.Rect.Position);
        _guideManager.ResetGuide();
        AnimateJobStartToolTip();
        yield return OpenPopup();
        yield return ClaimReadyItems();
        // This first selection is only for reading the recipe; the popup is closed again if
        // ingredients have to be collected.
        var recipe = ChooseAndGetSelectedItem().Recipe;
        yield return Wait.Seconds(0.5f);
        yield return FindIngredients(recipe);
        // FindIngredients may have hidden the popup, and with it the selection, so both are
        // restored before production starts.
        yield return OpenPopup();
        yield return ClaimReadyItems();
        ChooseAndGetSelectedItem();
        // The result isn't looked at: if nothing was started, the need stays unmet and JobRoutine
        // tries another round.
        _productionManager.TryStartProduction(Building, recipe, out _);
        yield return Wait.Seconds(1);
        yield return CompleteWithGemProducingItems();
        yield return Wait.Seconds(1);
        yield return ClaimReadyItems();
        yield return _autoPlayPopupHandler.HideActiveAutoPlayPopupRoutine();
    }

    private IEnumerator OpenPopup()
    {
        if (!_popupManager.IsOpen<ProductionPopup>())
            yield return _autoPlayUtils.TryOpenPopupByTouch(Job.ProductionBuilding, typeof(ProductionPopup));
        yield return Wait.Seconds(1);
    }

    private IEnumerator FindIngredients(ProductionRecipe recipe)
    {
        // What is missing is counted again before each pass. If the tries run out, this ends
        // without an error and the round goes on.
        for (var tries = 0; tries < JOB_TRY_LIMIT && _productionManager.GetMissingIngredients(recipe, Building).Count > 0; tries++)
        {
            foreach (var ingredient in _productionManager.GetIngredientsOfRecipe(Building, recipe))
            {
                // Checked when its turn comes, so an ingredient that is there by then isn't
                // collected again.
                if (_autoPlayUtils.IsNeededResourceSatisfied(ingredient)) continue;
                _popupManager.HideActivePopups();
                yield return Collect(ingredient);
                yield return Wait.Seconds(0.25f);
            }
        }
    }

    private ProductionSelectItem ChooseAndGetSelectedItem()
    {
        // Without an open popup the area is null, the match below fails, and that is reported just
        // like an item that isn't on offer.
        var area = _popupManager.GetActivePopup<ProductionPopup>()?.ActiveSelectArea;
        area?.SelectResourceItem(Job.NeededResource.SubType);
        if (area?.GetItems().Find(item => item.ItemType == Job.NeededResource.SubType) is not ProductionSelectItem item)
        {
            _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.ProductionItemIsNull);
            return null;
        }

        // Any one of the three locks is enough to fail, since no further round would lift it.
        if (item.IsLimitLocked || item.IsLevelLocked || item.IsQuestRequirementLocked)
            _autoPlayFailureHandler.ThrowException(AutoPlayFailureReasons.LockedProductionItem);
        item.SetSelected();
        return item;
    }

    private IEnumerator ClaimReadyItems()
    {
        // The button is looked up anew after each claim; the loop ends when none is left or the
        // popup has closed.
        for (var tries = 0; tries < JOB_TRY_LIMIT
            && _popupManager.GetActivePopup<ProductionPopup>()?.SlotArea.FirstClaimButton is { } claim; tries++)
        {
            claim.Clicked.Invoke();
            yield return Wait.Seconds(1);
        }
    }

    private IEnumerator CompleteWithGemProducingItems()
    {
        // Takes just the first slot that is producing; with none, there is nothing to pay for.
        if (_productionManager.GetOrderedSlotsOfState(_productionManager.GetProductionModel(Building)!,
            ProductionSlotState.Producing) is not [var slot, ..]) yield break;
        var gems = _productionManager.GetSlotCompletionGemCost(Building, slot);
        // Adds the whole price, whatever gems are there already, so that the next line can spend
        // it.
        _autoPlayUtils.CheatAddItem(new(ExchangeType.Score, ScoreType.Gem, gems), AutoPlayCheatReasons.SpeedUpProduction);
        _productionManager.CompleteSlotWithGem(Building, slot);
        yield return Wait.Seconds(1);
    }
}
