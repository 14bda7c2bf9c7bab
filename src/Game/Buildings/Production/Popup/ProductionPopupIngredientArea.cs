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

    private readonly List<ProductionIngredientItem> _items = [];
    private MapItem _mapItem = null!; // both are set by Init
    private ProductionRecipe _recipe = null!;

    public ProductionPopup Popup { get; set; } = null!; // these are set by the template
    public Label ProductNameText { get; set; } = null!;
    public Label LimitText { get; set; } = null!;
    public Label TimeText { get; set; } = null!;
    public RectTransform ItemRoot { get; set; } = null!;
    public Image ProductIcon { get; set; } = null!;
    public Label ProductAmountText { get; set; } = null!;

    public ProductionRecipe Recipe => _recipe;

    public void Init(MapItem mapItem, ProductionRecipe recipe)
    {
        (_mapItem, _recipe) = (mapItem, recipe);
        foreach (var item in _items) item.Object.Destroy();
        _items.Clear();
        var ingredients = _productionManager.GetIngredientsOfRecipe(mapItem.Definition, recipe);
        var template = ingredients.Count > MostWideItems ? ProductionPopupTemplates.NarrowIngredient : ProductionPopupTemplates.Ingredient;
        foreach (var ingredient in ingredients)
        {
            var item = template.Create(ItemRoot);
            item.Transform.SiblingIndex = _items.Count;
            item.Init(Popup, ingredient);
            _items.Add(item);
        }

        ProductNameText.Text = _goodsNames.Of(recipe.Product);
        _inventoryInfoProvider.SetIcon(ProductIcon, recipe.Product);
        Refresh();
    }

    public void Refresh()
    {
        var building = _mapItem.Definition;
        ProductAmountText.Text = CountText.Of(_productionManager.GetProductAmount(building, _recipe));
        var time = TimeSpan.FromSeconds(_productionManager.GetRecipeTime(building, _recipe));
        TimeText.Text = DurationText.OfWork(time).Write(time, _localizationManager);
        var isLimited = _productionManager.GetProductLimit(building, _recipe) > 0;
        LimitText.Text = isLimited ? _localizationManager.GetLocalizedString("ui.popup.production.limit", "count", RemainingText()) : "";
        var isLimitReached = _productionManager.IsProductLimitReached(building, _recipe);
        foreach (var item in _items) item.Refresh(isLimitReached);
    }

    /// <summary>Those of which the player has too few.</summary>
    public List<ProductionIngredientItem> GetNotEnoughIngredientItems() => _items.FindAll(item => !item.IsIngredientEnough());
    public List<ProductionIngredientItem> GetActiveIngredientItems() => _items;
    public void DisableHighlights() => _items.ForEach(item => item.SetHighlighted(false));

    /// <summary>They follow the recipe into the building, one after the other.</summary>
    public void CreateIngredientSpendTweens() => StartRoutine(SpendOneAfterOther());

    private string RemainingText() =>
        _productionManager.GetRecipeRemainingLimit(_mapItem.Definition, _recipe).ToString(CultureInfo.InvariantCulture);

    private IEnumerator SpendOneAfterOther()
    {
        const float pause = 0.4f;
        foreach (var item in _items.ToList())
        {
            if (!item.IsAlive()) yield break;
            item.CreateSpendTween();
            yield return Wait.Seconds(pause);
        }
    }
}
