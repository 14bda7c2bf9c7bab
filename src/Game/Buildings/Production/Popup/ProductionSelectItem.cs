/*
 * Draws one recipe's card in the production popup and keeps its locks, texts and glow in step with
 * the workshop. Init stores the recipe, then sets up the base and the drag area; later, Refresh
 * asks again about the product limit before the icons are redrawn. IsLocked joins the workshop's
 * stage, the used-up limit and the base's own reasons, and the grounds, lock areas and glow follow
 * from it. HideIcon and ShowIcon bracket a drag, and in between RefreshIcons leaves the card
 * alone.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>A recipe on its card. Light falls on it when everything for it is there.</summary>
public sealed class ProductionSelectItem : BaseSelectItem
{
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly RecipeQuests _recipeQuests = null!;

    private bool _isDragged;

    // All are set by the template.
    public SceneObject OpenGround { get; set; } = null!;
    public SceneObject LockedGround { get; set; } = null!;
    public SceneObject ReadyToProductionVFX { get; set; } = null!;
    public StageStar UpgradeLockedArea { get; set; } = null!;
    public SceneObject MultiplierBg { get; set; } = null!;
    public Label MultiplierText { get; set; } = null!;

    /// <summary>Its place while it is under the finger.</summary>
    public SceneObject Hole { get; set; } = null!;

    public ProductionRecipe Recipe { get; private set; } = null!; // set by Init

    /// <summary>The workshop has made all that it ever will.</summary>
    public bool IsLimitLocked { get; private set; }
    public ProductionRecipe GetRecipe() => Recipe;

    public void Init(MapItem mapItem, ProductionRecipe recipe, Action<BaseSelectItem> onSelected, ProductionPopup popup)
    {
        // Set before the base Init, because the overrides here read it and would meet null if they
        // were reached earlier.
        Recipe = recipe;
        Object.Name = $"Recipe_{recipe.Product}";
        MultiplierText.Text = "x" + recipe.ProductMultiplier.ToString(CultureInfo.InvariantCulture);
        Init(mapItem, recipe.Product, recipe.UnlockLevel, onSelected);
        InitDragArea(popup);
    }

    public bool IsSuperProductLocked() => _productionManager.IsSuperProductLocked(MapItem.Definition, Recipe.Product);
    public int GetSuperProductUnlockLevel() => _productionManager.GetSuperProductUnlockLevel(MapItem.Definition, Recipe.Product);

    public bool CheckLimitLocked() => _productionManager.IsProductLimitReached(MapItem.Definition, Recipe);

    /// <summary>
    /// The limit is the answer kept by the last Refresh, while the stage lock is asked for at each
    /// call.
    /// </summary>
    public override bool IsLocked() => IsSuperProductLocked() || IsLimitLocked || base.IsLocked();

    public override bool IsQuestRequirementsMet() => _recipeQuests.AreDone(Recipe);

    public override void Refresh()
    {
        base.Refresh();
        IsLimitLocked = CheckLimitLocked();
        // A recipe whose limit has run out can't stay chosen, so the selection is dropped instead.
        if (IsLimitLocked && IsSelected) ResetSelection();
        else RefreshIcons();
    }

    public override void RefreshIcons()
    {
        if (_isDragged) return;
        base.RefreshIcons();
        var isLocked = IsLocked();
        var isStepLocked = IsSuperProductLocked();
        OpenGround.SetActive(!isLocked);
        LockedGround.SetActive(isLocked);
        // A stage lock outranks the rest: a card that lacks both the player level and the stage
        // shows only the star.
        LevelLockArea.SetActive(isLocked && !isStepLocked);
        UpgradeLockedArea.Object.SetActive(isStepLocked);
        if (isStepLocked) UpgradeLockedArea.Show(GetSuperProductUnlockLevel());
        // Comes after the base call, whose text stays when neither reason holds. If both do, the
        // quest is named.
        if (IsQuestRequirementLocked) UnlockText.Text = LocalizationManager.GetLocalizedString("workshop.questfirst");
        else if (IsLimitLocked) UnlockText.Text = LocalizationManager.GetLocalizedString("workshop.usedup");
        MultiplierBg.SetActive(Recipe.IsUpgradedRecipe);
        SetItemReadyVFX();
    }

    public override void ShowIcon()
    {
        // Cleared first, so that a RefreshIcons from here on is no longer turned back.
        _isDragged = false;
        Hole.SetActive(false);
        base.ShowIcon();
    }

    public override void HideIcon()
    {
        _isDragged = true;
        base.HideIcon();
        MultiplierBg.SetActive(false);
        ReadyToProductionVFX.SetActive(false);
        Flare.SetActive(true);
        Hole.SetActive(true);
    }

    public void SetItemReadyVFX() =>
        ReadyToProductionVFX.SetActive(!IsLocked() && _productionManager.IsRecipeReady(Recipe, MapItem.Definition));

    /// <summary>
    /// The cast obliges the template to supply a ProductionDragStartArea; another kind would throw
    /// during Init.
    /// </summary>
    private void InitDragArea(ProductionPopup popup) => ((ProductionDragStartArea)DragStartArea).Init(MapItem, Recipe, popup);
}
