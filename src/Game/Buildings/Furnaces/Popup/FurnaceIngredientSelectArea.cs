namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>What the furnace eats, three to a row.</summary>
public sealed class FurnaceIngredientSelectArea : Component
{
    /// <summary>The window has room for two rows.</summary>
    internal const int MostIngredients = 2 * Columns;

    private const int Columns = 3;
    private static readonly Vector2 Step = new(196, 200);

    [Inject] private readonly IFurnaceManager _furnaceManager = null!;

    private readonly List<FurnaceIngredientItem> _ingredientItems = [];

    public RectTransform DockItemRoot { get; set; } = null!; // set by the template

    public void Init(BaseFurnacePopup popup)
    {
        var ingredients = _furnaceManager.GetIngredients(popup.MapItem.Definition);
        var top = ingredients.Count > Columns ? 0 : Step.Y / 2; // a single row stands in the middle
        for (var i = 0; i < ingredients.Count; i++)
        {
            var item = FurnacePopupTemplates.Ingredient.Create(DockItemRoot);
            var inRow = Math.Min(Columns, ingredients.Count - (i / Columns * Columns));
            item.Rect().At(Align.UpperCenter, ((i % Columns) - ((inRow - 1) / 2f)) * Step.X, -top - (i / Columns * Step.Y));
            item.Init(popup, ingredients[i]);
            _ingredientItems.Add(item);
        }
    }

    public void Refresh() => _ingredientItems.ForEach(item => item.Refresh());
    public List<FurnaceIngredientItem> GetIngredientItems() => _ingredientItems;
}
