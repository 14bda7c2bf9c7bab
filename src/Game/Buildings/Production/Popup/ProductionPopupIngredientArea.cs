using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>What the chosen recipe takes and gives.</summary>
public sealed class ProductionPopupIngredientArea : Component
{
    /// <summary>There is room for so many.</summary>
    internal const int MostItems = 3;

    /// <summary>More of them are drawn smaller.</summary>
    private const int MostWideItems = 2;

    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;

    private List<ProductionIngredientItem> ProductionIngredientItems { get; } = [];
    private MapItem _mapItem = null!; // both are set by Init
    private ProductionRecipe _productionRecipe = null!;

    public ProductionPopup Popup { get; set; } = null!; // these are set by the template
    public Label ProductNameText { get; set; } = null!;
    public Label LimitText { get; set; } = null!;
    public Label TimeText { get; set; } = null!;
    public RectTransform ItemRoot { get; set; } = null!;
    public Image ProductIcon { get; set; } = null!;
    public Label ProductAmountText { get; set; } = null!;

    public ProductionRecipe Recipe => _productionRecipe;

    public void Init(MapItem mapItem, ProductionRecipe recipe)
    {
        (_mapItem, _productionRecipe) = (mapItem, recipe);
        foreach (var item in ProductionIngredientItems) item.Object.Destroy();
        ProductionIngredientItems.Clear();
        var ingredients = _productionManager.GetIngredientsOfRecipe(mapItem.Definition, recipe);
        var template = ingredients.Count > MostWideItems ? ProductionPopupTemplates.NarrowIngredient : ProductionPopupTemplates.Ingredient;
        foreach (var ingredient in ingredients)
        {
            var item = template.Create(ItemRoot);
            item.Transform.SiblingIndex = ProductionIngredientItems.Count;
            item.Init(Popup, ingredient);
            ProductionIngredientItems.Add(item);
        }

        ProductNameText.Text = _goodsNames.Of(recipe.Product);
        _inventoryInfoProvider.SetIcon(ProductIcon, recipe.Product);
        Refresh();
    }

    public void Refresh()
    {
        var building = _mapItem.Definition;
        ProductAmountText.Text = CountText.Of(_productionManager.GetProductAmount(building, _productionRecipe));
        var time = TimeSpan.FromSeconds(_productionManager.GetRecipeTime(building, _productionRecipe));
        TimeText.Text = DurationText.OfWork(time).Write(time, _localizationManager);
        var isLimited = _productionManager.GetProductLimit(building, _productionRecipe) > 0;
        LimitText.Text = isLimited ? _localizationManager.GetLocalizedString("ui.popup.production.limit", "count", RemainingText()) : "";
        var isLimitReached = _productionManager.IsProductLimitReached(building, _productionRecipe);
        foreach (var item in ProductionIngredientItems) item.Refresh(isLimitReached);
    }

    /// <summary>Those of which the player has too few.</summary>
    public List<ProductionIngredientItem> GetNotEnoughIngredientItems() =>
        ProductionIngredientItems.FindAll(item => !item.IsIngredientEnough());
    public List<ProductionIngredientItem> GetActiveIngredientItems() => ProductionIngredientItems;

    /// <summary>Marks what lacks and is sold for gems.</summary>
    public List<ProductionIngredientItem> HighlightBuyIngredients() => HighlightMissing(item => item.IsBuyableWithGem());

    /// <summary>Marks what lacks and can only be looked for.</summary>
    public List<ProductionIngredientItem> HighlightSearchIngredients() => HighlightMissing(item => !item.IsBuyableWithGem());

    public void DisableHighlights() => ProductionIngredientItems.ForEach(item => item.SetHighlighted(false));

    /// <summary>They follow the recipe into the building, one after the other.</summary>
    public void CreateIngredientSpendTweens() => StartRoutine(IECreateIngredientSpendTween());

    private List<ProductionIngredientItem> HighlightMissing(Predicate<ProductionIngredientItem> isMeant)
    {
        var marked = GetNotEnoughIngredientItems().FindAll(isMeant);
        marked.ForEach(item => item.SetHighlighted(true));
        return marked;
    }

    /// <summary>Single and double ones count together, and the double ones may go on for longer.</summary>
    private string RemainingText() => Math.Max(0, _productionManager.GetRecipeRemainingLimit(_mapItem.Definition, _productionRecipe))
        .ToString(CultureInfo.InvariantCulture);

    private IEnumerator IECreateIngredientSpendTween()
    {
        const float pause = 0.4f;
        foreach (var item in ProductionIngredientItems.ToList())
        {
            if (!item.IsAlive()) yield break;
            item.CreateSpendTween();
            yield return Wait.Seconds(pause);
        }
    }
}
