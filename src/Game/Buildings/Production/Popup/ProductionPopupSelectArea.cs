using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>The recipes of a workshop, two by two. Each is dragged to the building or to a place.</summary>
public sealed class ProductionPopupSelectArea : BaseSelectArea
{
    private const int Columns = 2;
    private static readonly Vector2 Step = new(308, 204);

    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly RecipeQuests _recipeQuests = null!;

    private ProductionBuildingInfo _buildingInfo = null!; // set by Init
    private bool _multiplierActivated;
    private List<ProductionRecipe> _recipes = [];

    /// <summary>Recipes whose quests were done when these were listed.</summary>
    private int _openByQuests;
    private bool _hasQuestOpened;

    public ProductionPopup Popup { get; set; } = null!; // set by the template

    public void Init(MapItem mapItem, ProductionBuildingInfo buildingInfo, bool multiplied)
    {
        (_buildingInfo, _multiplierActivated) = (buildingInfo, multiplied);
        _recipes = UpToNext(ListRecipes(mapItem.Definition), recipe => recipe.Product, recipe => recipe.UnlockLevel, recipe =>
            _recipeQuests.AreDone(recipe) && !_productionManager.IsSuperProductLocked(mapItem.Definition, recipe.Product));
        Init(mapItem, _recipes.Count, multiplied ? 0 : GetPreSelectedIndex());
        (_openByQuests, _hasQuestOpened) = (CountOpenByQuests(), false);
    }

    public int GetRecipeCount() => _recipes.Count;
    public override int GetItemIndex(int resourceItemId) => _recipes.FindIndex(recipe => recipe.Product == resourceItemId);

    public override void ChangePage(int page)
    {
        Popup.BuyIngredientsArea.AnimateHide();
        if (_recipes.Count > 0) base.ChangePage(page);
    }

    public override void OnItemSelected(BaseSelectItem selectedItem)
    {
        base.OnItemSelected(selectedItem);
        ShowSelected();
    }

    /// <summary>What the chosen one needs.</summary>
    public void ShowSelected()
    {
        if (!IsSeen || GetSelectedItem() is not ProductionSelectItem { Recipe: var recipe }) return;
        Popup.IngredientArea.Init(MapItem, recipe);
    }

    protected override void ListAnew() => Popup.ListAnew();

    /// <summary>What is fetched here may end the quest for which a recipe waits.</summary>
    protected override bool IsOutdated => base.IsOutdated || _hasQuestOpened;

    /// <summary>Recipes for one and for several lie in the same place.</summary>
    protected override bool IsSeen => Popup.ActiveSelectArea == this;

    protected override int GetPreSelectedIndex() => FindHintedOrLast(MapItemType.ProductionBuilding, _buildingInfo.Type);

    protected override BaseSelectItem InitCreatedSelectItem(Transform parent, int index)
    {
        var item = ProductionPopupTemplates.Recipe.Create(parent);
        item.Init(MapItem, _recipes[index], OnItemSelected, Popup);
        return item;
    }

    protected override void Place(BaseSelectItem item, int place, int count) =>
        item.Rect().At(Align.UpperLeft, place % Columns * Step.X, -(place / Columns * Step.Y));

    protected override void OnStart() => Listen<AnyStoryQuestFinishedSignal>(() =>
        _hasQuestOpened = MapItem is not null && _openByQuests != CountOpenByQuests());

    private int CountOpenByQuests() => _buildingInfo.Recipes.Count(_recipeQuests.AreDone);

    /// <summary>What only a better workshop makes comes last, in the order in which it is won.</summary>
    private List<ProductionRecipe> ListRecipes(MapItemDefinition building)
    {
        var recipes = _multiplierActivated
            ? _buildingInfo.Recipes.Select(recipe => Multiply(building, recipe)).OfType<ProductionRecipe>()
            : _buildingInfo.Recipes;
        return [.. recipes.OrderBy(recipe => _productionManager.IsResourceItemSuperProduct(recipe.Product)
            ? _productionManager.GetSuperProductUnlockLevel(building, recipe.Product)
            : int.MinValue)];
    }

    private ProductionRecipe? Multiply(MapItemDefinition building, ProductionRecipe recipe)
    {
        var larger = recipe.Clone();
        larger.IsUpgradedRecipe = true;
        larger.ProductMultiplier = _productionManager.GetRecipeMultiplier(building, larger);
        return larger.ProductMultiplier > 1 ? larger : null;
    }
}
