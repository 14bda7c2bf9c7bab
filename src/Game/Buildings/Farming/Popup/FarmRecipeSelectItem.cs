using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>One crop. The first click tells its price, the next one sows it.</summary>
public sealed class FarmRecipeSelectItem : BaseSelectItem
{
    [Inject] private readonly RecipeQuests _recipeQuests = null!;

    public FarmRecipe Recipe { get; private set; } = null!; // set by Init

    public void Init(MapItem bed, FarmRecipe recipe, Action<BaseSelectItem> onSelected, RectTransform canvasRT, Transform draggableItemRoot)
    {
        Recipe = recipe;
        Object.Name = $"Crop_{recipe.Product}";
        Init(bed, recipe.Product, recipe.UnlockLevel, onSelected);
        DragStartArea.Init(bed, recipe.Product, canvasRT, null, draggableItemRoot);
    }

    public override bool IsQuestRequirementsMet() => _recipeQuests.AreDone(Recipe);

    public override void RefreshIcons()
    {
        base.RefreshIcons();
        LevelLockArea.SetActive(IsLocked());
        if (!IsQuestRequirementLocked || IsLevelLocked) return;
        UnlockText.FitFontSize = (14, UnlockText.Style.Size); // the plate is made for a level, and some languages need more words
        UnlockText.Text = LocalizationManager.GetLocalizedString("workshop.questfirst");
    }

    /// <summary>The arrow always says where it goes.</summary>
    public override void SetSelected(bool selectedByHint) => base.SetSelected(selectedByHint: true);
}
