using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>The crops that a bed can bear. Each is dragged over the empty beds.</summary>
public sealed class FarmPopupRecipeSelectArea : PlantSelectArea
{
    private const float FromSeedToSeed = 160;

    [Inject] private readonly RecipeQuests _recipeQuests = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly WantedCrops _wantedCrops = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private FarmBuildingInfo _buildingInfo = null!; // set by Init
    private List<FarmRecipe> _recipes = [];
    private FarmRecipeSelectItem? _asked;

    public FarmPopupInfoArea InfoArea { get; set; } = null!; // set by the template

    protected override MapItemTypeTuple Bed => new(MapItemType.FarmBuilding, _buildingInfo.Type);

    public void Init(MapItem bed, FarmBuildingInfo buildingInfo)
    {
        _buildingInfo = buildingInfo;
        _recipes = UpToNext(buildingInfo.Recipes, recipe => recipe.Product, recipe => recipe.UnlockLevel, _recipeQuests.AreDone);
        Init(bed, _recipes.Count, GetPreSelectedIndex());
    }

    public override int GetItemIndex(int resourceItemId) => _recipes.FindIndex(recipe => recipe.Product == resourceItemId);

    protected override void ListAnew() => Field.ChangeContent(() => Init(MapItem, _buildingInfo));

    protected override BaseSelectItem InitCreatedSelectItem(Transform parent, int index)
    {
        var item = FarmPopupTemplates.Crop.Create(parent);
        item.Init(MapItem, _recipes[index], OnItemSelected, CanvasRT, DraggableItemRoot);
        return item;
    }

    public override void PlaceItems()
    {
        base.PlaceItems();
        ((RectTransform)PaginationArea.Root.Transform).AnchoredPosition = new(0, Field.RowOfTools);
    }

    /// <summary>In a row beside the field. The player wants to see the beds that they choose for.</summary>
    protected override void Place(BaseSelectItem item, int place, int count)
    {
        item.Rect().AnchoredPosition = new((place - ((count - 1) / 2f)) * FromSeedToSeed, Field.RowOfTools);
        PointArrow(item);
    }

    protected override void PointArrow(BaseSelectItem item) => item.PointArrow(Field.WayFromSeeds);

    /// <summary>What somebody waits for. What was sown last comes first, so that nobody is led to and fro.</summary>
    protected override int FindUsual(int last) => _wantedCrops.Find([.. _recipes
        .Where(recipe => recipe.UnlockLevel <= _levelManager.GetLevel() && _recipeQuests.AreDone(recipe)).Select(recipe => recipe.Product)
        .OrderByDescending(crop => crop == last)]) ?? last;

    private FarmPopup Field => FarmPopup.Of(this);

    /// <param name="crop">What the mouse asks about; none: it has left.</param>
    public void Tell(FarmRecipeSelectItem? crop)
    {
        _asked = crop;
        ShowInfo();
    }

    protected override void ShowInfo()
    {
        if ((_asked.Alive() ?? GetSelectedItem()) is not FarmRecipeSelectItem { Recipe: var recipe } crop) return;
        InfoArea.Init(MapItem, recipe, crop.IsLocked() ? crop.UnlockText.Text : _localizationManager.GetLocalizedString("farming.sow"));
    }
}
