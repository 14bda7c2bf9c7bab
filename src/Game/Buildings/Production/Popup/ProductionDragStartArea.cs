/*
 * Turns a recipe that is pressed, dragged or used into a started production. Init binds it to a
 * building, a recipe and the popup whose areas it drives. A drop on a target and UseOnce both end
 * in TryStart, which asks the production manager and either sends the ingredients flying or
 * explains the refusal. Signals at the start and end of a drag let the popup light up its targets
 * and darken them again.
 */
using System.Diagnostics.CodeAnalysis;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using static BrindleCove.Game.Buildings.Production.Work.StartProductionChecker;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>A recipe under the finger: let go over the building or a place, it is begun, or the player hears what is in the way.</summary>
public sealed class ProductionDragStartArea : BaseDragStartArea
{
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly StartProductionChecker _startProductionChecker = null!;
    [Inject] private readonly RecipeQuests _recipeQuests = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    private readonly SecondClick _secondClick = new();
    private ProductionPopup _popup = null!; // both are set by Init
    private ProductionRecipe _recipe = null!;

    public void Init(MapItem mapItem, ProductionRecipe recipe, ProductionPopup popup)
    {
        (_popup, _recipe) = (popup, recipe);
        // The popup and recipe fields are filled before this, the base overload, takes over the
        // drag with the drop area as its target.
        Init(mapItem, recipe.Product, popup.Rect(), popup.DragEndArea.Rect(), popup.Transform);
        DragWithinWindow();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        _popup.BuyIngredientsArea.AnimateHide();
        if (InteractionLockBin.IsLocked()) return;
        // The first lock that applies is the only one told, so a recipe locked by both quest and
        // level speaks of the quest.
        if (Item.IsLimitLocked) _tooltip.AnimateShow("top.tooltip.productionitemlimitreached");
        else if (Item.IsQuestRequirementLocked) _recipeQuests.TellMissing(_recipe);
        else if (Item.IsSuperProductLocked())
            _tooltip.AnimateShow("top.tooltip.superproductlocked", Item.TellLevel(Item.GetSuperProductUnlockLevel()));
        else if (Item.IsLocked()) _tooltip.AnimateShow("top.tooltip.productionitemlocked", Item.TellLevel(_recipe.UnlockLevel));
    }

    /// <summary>
    /// Asked without notifying, since a mere query must not bother the player with reasons.
    /// </summary>
    public override bool CanBeUsed => base.CanBeUsed && _startProductionChecker.Check(Building, _recipe, notifyFails: false).IsPassed;

    public override void UseOnce()
    {
        // Only a successful start begins the wait, so a refused try can be repeated at once, while
        // a second use during the wait starts nothing.
        if (!_secondClick.IsDue && TryStart()) _secondClick.Await();
    }

    protected override void BeginDrag()
    {
        base.BeginDrag();
        _popup.BuyIngredientsArea.AnimateHide();
        SignalBus.Fire(new ProductionPopupDragStartedSignal());
    }

    protected override void CancelDrag(SceneObject? draggedItemObj, Action onComplete)
    {
        // The order matters: TryStart spends and explains, so it may run only once the drop is
        // known to be on a target. A miss just sends the items back, without a word.
        if (IsOnTarget() && TryStart()) AnimateStartItems(draggedItemObj, onComplete);
        else AnimateMoveBackItems(draggedItemObj, onComplete);
        // Fired for a hit and a miss alike, or the building and free places would stay lit.
        SignalBus.Fire(new ProductionPopupDragEndedSignal());
    }

    private MapItemDefinition Building => MapItem.Definition;
    private ProductionSelectItem Item => (ProductionSelectItem)SelectItem;

    /// <summary>Places that are scrolled away lie on under the window.</summary>
    private bool IsOnTarget() => IsOver(DragEndArea!)
        || (IsOver(_popup.SlotArea.View.Viewport) && _popup.SlotArea.GetSlotItems().Exists(slot => IsOver(slot.RectTransform)));

    /// <summary>
    /// Measured at the last position of the dragged item.
    /// </summary>
    private bool IsOver(RectTransform area) => DraggableItem.IsPointInRT(DraggableItem.LastPosition, area);

    /// <summary>If not, the player hears why. A window that leaves takes nothing any more.</summary>
    private bool TryStart()
    {
        if (_popup.IsClosing) return false;
        var isStarted = _productionManager.TryStartProduction(Building, _recipe, out var reason);
        if (isStarted) _popup.IngredientArea.CreateIngredientSpendTweens();
        else Explain(reason);
        return isStarted;
    }

    private void Explain(FailReason reason)
    {
        // Other reasons pass in silence here.
        if (reason == FailReason.RecipeNotReady) OnRecipeNotReady();
        else if (reason == FailReason.NotEnoughSlots) OnNotEnoughSlots();
    }

    private void OnRecipeNotReady()
    {
        SoundManager.PlaySoundIfExists(MomentSounds.FailedSound);
        _popup.BuyIngredientsArea.Show(_recipe);
    }

    private void OnNotEnoughSlots()
    {
        // Buying a place comes first; gems are offered only if no more places can be bought,
        // offers are on and something is being made. Otherwise the player just hears that no place
        // is free.
        if (_productionManager.CanPurchaseNewSlot(Building)) _tooltip.ShowAbout(_popup, "workshop.noplace");
        else if (_gemOffers.AreOn && TryGetProducingSlot(out var first))
            PopupManager.Show(
                new GemAccelerationPopupData(_popup.SlotArea.DeedOf(first), () => this.IsAlive() && Object.ActiveInHierarchy));
        else _tooltip.ShowAbout(_popup, "top.tooltip.emptyslotnotfound");
    }

    /// <summary>The one that was begun first.</summary>
    private bool TryGetProducingSlot([NotNullWhen(true)] out ProductionSlotModel? slot)
    {
        // With start orders 4, 2 and 7 the slot with 2 is taken. If nothing is being made, MinBy
        // gives null and the method returns false.
        slot = _productionManager.GetSlots(Building).Where(slot => slot.State == ProductionSlotState.Producing)
            .MinBy(slot => slot.ProducingStartOrder);
        return slot != null;
    }
}
