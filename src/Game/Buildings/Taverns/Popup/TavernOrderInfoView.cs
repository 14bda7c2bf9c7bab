/*
 * Shows the order that is selected in TavernOrdersArea and starts its cooking. The selection
 * belongs to that area: it is read anew at each use, and its change signal makes Refresh rebuild
 * the view. An inventory signal only updates the ingredients, the button and the guest's face. A
 * press on the button either cooks through ITavernManager or opens the window for missing items,
 * which gets the same handler as its callback. Init has to run before anything else, since it sets
 * the tavern and the area.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>The kitchen with the chosen order: who wants what, what goes into the pot, and what the guest gives for it.</summary>
public sealed class TavernOrderInfoView : Component
{
    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IMissingItemsPopUpWrapper _missingItemsPopUpWrapper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly DynamicSpriteProvider _sprites = null!;

    private readonly SecondClick _secondClick = new();
    private readonly List<RequiredItem> _requirements = [];
    private MapItemDefinition _definition = null!; // both are set by Init
    private TavernOrdersArea _ordersArea = null!;

    // Set by the template.
    public RectTransform OrderSelectedStateRoot { get; set; } = null!;
    public RectTransform OrderNotSelectedStateRoot { get; set; } = null!;
    public RectTransform Wish { get; set; } = null!;
    public Image CharacterImage { get; set; } = null!;
    public Image OrderImage { get; set; } = null!;
    public Label OrderName { get; set; } = null!;
    public Label EnergyAmountText { get; set; } = null!;
    public Label ExpAmountText { get; set; } = null!;
    public RectTransform ExpIconTransform { get; set; } = null!;
    public RectTransform RequirementItemsRoot { get; set; } = null!;
    public VelButton CookButton { get; set; } = null!;

    public void Init(MapItemDefinition definition, TavernOrdersArea ordersArea)
    {
        (_definition, _ordersArea) = (definition, ordersArea);
        CookButton.Init(CanCookOrder);
        CookButton.Clicked.Add(() =>
        {
            // Only clicks pass through this check. The callback of the missing items window calls
            // OnCookButtonPressed directly.
            if (!_secondClick.IsDue) OnCookButtonPressed();
        });
        Listen<TavernSelectedOrderItemChangedSignal>(_ => Refresh());
        Listen<DelayedInventoryUpdatedSignal>(_ => RefreshActiveRequirements());
        Refresh();
    }

    public void Refresh()
    {
        // The ingredient cards are built anew for each order, so the old ones are destroyed before
        // the list forgets them.
        foreach (var item in _requirements) item.Object.Destroy();
        _requirements.Clear();
        var slot = Selected?.SlotModel;
        OrderSelectedStateRoot.Object.SetActive(slot != null);
        OrderNotSelectedStateRoot.Object.SetActive(slot == null);
        Wish.Object.SetActive(slot != null);
        CharacterImage.Object.SetActive(slot != null);
        OrderName.Text = slot == null ? "" : _localizationManager.GetLocalizedString(FoodOf(slot)?.TranslationKey ?? "");
        // Without a selection the parts above are hidden or emptied, and nothing below has a slot
        // to read.
        if (slot == null) return;

        EnergyAmountText.Text = Gain(slot.TryGetEnergyReward());
        ExpAmountText.Text = Gain(slot.TryGetExperienceReward());
        _sprites.GetSprite(TavernOrderItem.FoodBundle, slot.FoodType, picture =>
        {
            // The picture may arrive after the window is gone or another guest was chosen; it is
            // dropped then, so that it can't cover the newer dish.
            if (this.IsAlive() && Selected?.SlotModel == slot) OrderImage.Sprite = picture;
        });

        // The fire comes last: it is what all pots share.
        foreach (var ingredient in slot.Recipe.OrderBy(TavernFoodInfoCollection.IsFire))
        {
            var item = TavernTemplates.Ingredient.Create(RequirementItemsRoot);
            item.Init(ingredient, Window.RequestHide, true, true);
            _requirements.Add(item);
        }

        ShowDeed(slot);
    }

    /// <summary>
    /// Keeps the ingredient cards and only lets them count again, since the recipe is the same and
    /// just the stock has changed.
    /// </summary>
    public void RefreshActiveRequirements()
    {
        foreach (var item in _requirements) item.Refresh();
        if (Selected?.SlotModel is { } slot) ShowDeed(slot);
    }

    /// <summary>
    /// Needs a selected order, all of its ingredients and an empty lock bin. TavernPopup puts a key
    /// into that bin when it closes.
    /// </summary>
    public bool CanCookOrder() =>
        Selected is { } order && _tavernManager.IsIngredientsEnoughForOrder(_definition, order.SlotModel.Id)
            && !_ordersArea.OrderInteractionLockBin.IsLocked();

    public void OnCookButtonPressed()
    {
        // This runs as a callback too, and by then the popup may be closed, the area locked or the
        // selection empty, so all three are checked again.
        if (_ordersArea.OrderInteractionLockBin.IsLocked() || Selected is not { } order || !_popupManager.IsOpen<TavernPopup>()) return;
        if (!_tavernManager.IsIngredientsEnoughForOrder(_definition, order.SlotModel.Id))
        {
            // The callback starts the method from the top: it reads the selection and the stock
            // again, and cooks only if nothing is missing by then.
            _missingItemsPopUpWrapper.Show(new(
                "tavern.buyMissingItems.info", order.SlotModel.Recipe, LogConstants.TAVERN_BUY_MISSING_INGREDIENTS,
                FoodOf(order.SlotModel)?.Id ?? 0, null,
                OnCookButtonPressed)
            {
                IsSourceActive = () => this.IsAlive() && Object.ActiveInHierarchy, // the kitchen may close meanwhile
            });
            return;
        }

        // Copied before cooking, because a served order can change the selection, and Refresh then
        // empties _requirements.
        var given = _requirements.ToList();
        // On false nothing was spent, so neither the pause for clicks nor the spending animation
        // may follow.
        if (!_tavernManager.CookFood(_definition, order.SlotModel.Id, order, ExpIconTransform)) return;
        _secondClick.Await(); // the next guest stands behind the same button
        // Cards that Refresh has destroyed in the meantime are left out.
        foreach (var item in given.Where(item => item.IsAlive())) item.CreateSpendTween();
    }

    private TavernPopup Window => Object.GetAbove<TavernPopup>()!;
    private TavernOrderItem? Selected => _ordersArea.CurrentSelectedOrderItem;

    private TavernFoodInfo? FoodOf(TavernSlotModel slot) => _buildingInfoManager.Table<TavernFoodInfoCollection>().Find(slot.FoodType);

    /// <summary>
    /// The button has three cases. With everything in stock it says "tavern.cook"; if the rest can
    /// be bought it says "verb.buyrest"; if neither holds it says "tavern.cook" again, but ShowNeed
    /// gets false twice. The guest looks happy only in the first case.
    /// </summary>
    private void ShowDeed(TavernSlotModel slot)
    {
        var isReady = _tavernManager.IsIngredientsEnoughForOrder(_definition, slot.Id);
        var canBuy = !isReady && _missingItemsPopUpWrapper.CanBuyRest(slot.Recipe);
        CookButton.ShowNeed(isReady, canBuy);
        CookButton.Face().Label.Text = _localizationManager.GetLocalizedString(canBuy ? "verb.buyrest" : "tavern.cook");
        CharacterImage.Sprite = _tavernManager.GetAvatar(slot.CharacterName)?.GetPicture(isReady ? "happy" : "worried");
    }

    /// <summary>
    /// A reward of 15 gives "+15", and no reward gives "+0".
    /// </summary>
    private static string Gain(ExchangeData? reward) => string.Create(CultureInfo.InvariantCulture, $"+{reward?.Value ?? 0}");
}
