using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>One crop. A mouse that rests on it hears its price, so its click sows it in all empty beds at once.</summary>
public sealed class FarmRecipeSelectItem : BaseSelectItem, IMouseRest
{
    private const float FromSignToNumber = 23;

    [Inject] private readonly RecipeQuests _recipeQuests = null!;

    /// <summary>Before the number, which would look like that of the seeds otherwise.</summary>
    public Image StoreSign { get; set; } = null!; // set by the template

    public FarmRecipe Recipe { get; private set; } = null!; // set by Init

    public void Init(MapItem bed, FarmRecipe recipe, Action<BaseSelectItem> onSelected, RectTransform canvasRT, Transform draggableItemRoot)
    {
        Recipe = recipe;
        Object.Name = $"Crop_{recipe.Product}";
        Init(bed, recipe.Product, recipe.UnlockLevel, onSelected);
        DragStartArea.Init(bed, recipe.Product, canvasRT, null, draggableItemRoot);
    }

    public override bool IsQuestRequirementsMet() => _recipeQuests.AreDone(Recipe);

    /// <summary>Who has none of it yet sees no number: a 0 would look as if there were nothing to sow.</summary>
    public override void Refresh()
    {
        base.Refresh();
        if (AmountText.Text == "0") AmountText.Text = "";
        StoreSign.Object.SetActive(AmountText.Text.Length > 0);
        StoreSign.CenteredAt(Align.MiddleCenter, -(AmountText.PreferredSize.X / 2) - FromSignToNumber, 0);
    }

    public override void RefreshIcons()
    {
        base.RefreshIcons();
        LevelLockArea.SetActive(IsLocked());
        if (!IsQuestRequirementLocked || IsLevelLocked) return;
        UnlockText.FitFontSize = (14, UnlockText.Style.Size); // the plate is made for a level, and some languages need more words
        UnlockText.Text = LocalizationManager.GetLocalizedString("workshop.questfirst");
    }

    public void OnMouseRest() => Area.Tell(this);
    public void OnMouseLeave() => Area.Tell(null);

    protected override bool NeedsNoChoice => Input.HasMouse;

    private FarmPopupRecipeSelectArea Area => FarmPopup.Of(this).RecipeSelectArea;
}
