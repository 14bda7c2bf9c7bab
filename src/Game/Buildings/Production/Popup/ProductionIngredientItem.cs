/*
 * Shows one ingredient of the chosen recipe against what the inventory holds, and helps to get
 * what is missing. Init sets the ingredient, and Refresh must be called whenever the stock or the
 * limit changes, since the texts don't follow by themselves. A hint click either selects the
 * recipe in this same popup or closes it and hands over to the task hints. When production starts,
 * the spend tween carries the icon to the building.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>One ingredient: how many there are, and how many it takes. What lacks has a lens that leads to it.</summary>
public sealed class ProductionIngredientItem : Component
{
    private static readonly Color IngredientHighlightColor = Color.FromHex("#ffd2c4");

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private ProductionPopup _popup = null!; // both are set by Init
    private ExchangeData _ingredient = null!;

    public Image Ground { get; set; } = null!; // these are set by the template
    public Image Icon { get; set; } = null!;
    public Label InventoryText { get; set; } = null!;
    public Button HintButton { get; set; } = null!;
    public SceneObject LockImage { get; set; } = null!;
    public bool IsHighlighted { get; private set; }

    public void Init(ProductionPopup popup, ExchangeData ingredient)
    {
        (_popup, _ingredient) = (popup, ingredient);
        Object.Name = $"Ingredient_{ingredient.SubType}";
        _inventoryInfoProvider.SetIcon(Icon, ingredient);
    }

    public void Refresh(bool isLimitReached)
    {
        var isEnough = IsIngredientEnough();
        // Holding 3 of 5 shows the lens, 5 of 5 hides it. A reached limit hides it in both cases
        // and shows the lock instead.
        HintButton.Object.SetActive(!isEnough && !isLimitReached);
        LockImage.SetActive(isLimitReached);
        InventoryText.Text = HeldText.Of(Held, _ingredient.Value);
    }

    public ExchangeData GetProductionIngredient() => _ingredient;
    /// <summary>
    /// Read from the inventory at each call, so it is right even before the next Refresh. Holding
    /// exactly the needed amount is enough.
    /// </summary>
    public bool IsIngredientEnough() => Held >= _ingredient.Value;
    public bool IsBuyableWithGem() => _resourceItemManager.IsResourceItemBuyableWithGem(_ingredient.SubType);

    public void SetHighlighted(bool isHighlighted)
    {
        IsHighlighted = isHighlighted;
        Ground.Color = isHighlighted ? IngredientHighlightColor : Color.White;
    }

    /// <summary>To the recipe that makes it, or to its place on the island.</summary>
    public void OnHintClick()
    {
        if (IsMadeHere)
        {
            _popup.BuyIngredientsArea.AnimateHide();
            // The recipe is looked up in the area for single recipes, so that one must be seen
            // first. The call toggles, hence the check before it.
            if (_popup.MultiplierSwitch.IsMultiplied) _popup.OnMultiplierRecipeButtonClicked();
            _popup.SelectArea.SelectResourceItem(_ingredient.SubType);
            return;
        }
        // The hint gets all active ingredients of the recipe along with this one, gathered while
        // the popup is still open.
        var all = _popup.IngredientArea.GetActiveIngredientItems().ConvertAll(item => item.GetProductionIngredient());
        var chain = new ChainResourceHintData(_ingredient.SubType, all, _popup.MapItem.Definition);
        // A popup that refuses to close keeps the player here, and no hint is shown over it.
        if (_popup.TryHide()) _taskHintHelper.ShowResourceItem(chain.InitialResourceType, chain: chain);
    }

    /// <summary>It flies into the building, and says there how many have gone.</summary>
    public void CreateSpendTween()
    {
        // Negative, because the amount leaves the inventory; the flight and the text at its end
        // share this one object.
        BaseExchangeTweenData spent =
            new(_ingredient.Negative(), loadSprite: _inventoryInfoProvider.SetIcon);
        var building = _popup.DragEndArea.Transform.Position;
        _tweenManager.CreateScreenTweenBetweenPositions<ProductionIngredientExchangeTween>(
            Icon.Transform.Position, building, 1, spent, allComplete: () =>
            {
                // The view goes with the window, and another one would lie behind it
                if (_popup.PopupManager.Uppermost == _popup) _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(building, spent);
            });
    }

    protected override void OnStart() => HintButton.Clicked.Add(OnHintClick);

    private int Held => _inventoryManager.GetValue(_ingredient.Type, _ingredient.SubType);
    /// <summary>
    /// Looks only among the recipes for one at a time, even while the multiplied ones are seen.
    /// </summary>
    private bool IsMadeHere => _popup.SelectArea.GetItemIndex(_ingredient.SubType) >= 0;
}
