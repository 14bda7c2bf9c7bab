using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>An animal at work: what comes of it, when, and what it costs to have it now.</summary>
public sealed class AnimalPopupProducingArea : Component
{
    /// <summary>So few are worth counting: then it is time to think of the next animal.</summary>
    private const int LastOnes = 3;

    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public GrowSlip Slip { get; set; } = null!; // set by the template

    public void Init(MapItemDefinition building, AnimalSlotModel animal, AnimalRecipe recipe)
    {
        Slip.NameText.Text = _goodsNames.Of(recipe.Product);
        var toCome = recipe.ProductTotalAmount - animal.CompletedAmount;
        Slip.TellLeft(toCome > LastOnes ? "" : _localizationManager.GetLocalizedString("animals.left", "count", $"{toCome}"));
        _inventoryInfoProvider.SetIcon(Slip.Icon, recipe.Product);

        // While timers are locked, all of the time is still to come, and there is nothing to buy.
        var stands = _animalBuildingManager.GetRemainingTime(building, animal) == 0;
        Slip.OfferToFinish(!stands);
        Slip.Show(
            new(() => _animalBuildingManager.GetRecipeTime(building, recipe),
                () => stands
                    ? _animalBuildingManager.GetRecipeTime(building, recipe)
                    : _animalBuildingManager.GetRemainingTime(building, animal),
                () => _animalBuildingManager.GetCompleteWithGemAmount(building, animal)),
            price => _animalBuildingManager.CompleteWithGem(building, animal, price));
    }
}
