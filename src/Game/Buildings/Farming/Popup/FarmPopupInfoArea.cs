using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>A slip about one crop: price, time and what the player has of it.</summary>
public sealed class FarmPopupInfoArea : Component
{
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Label TitleText { get; set; } = null!; // all are set by the template
    public Label HintText { get; set; } = null!;
    public FactParts CoinAmount { get; set; } = null!;
    public FactParts GrowTime { get; set; } = null!;
    public FactParts InventoryAmountText { get; set; } = null!;

    /// <param name="bed">Where it shall grow.</param>
    /// <param name="recipe">The crop.</param>
    /// <param name="hint">What to do with it, or why it can't be had.</param>
    public void Init(MapItem bed, FarmRecipe recipe, string hint)
    {
        TitleText.Text = _goodsNames.Of(recipe.Product);
        HintText.Text = hint;
        CoinAmount.Show(recipe.SeedPrice);
        var time = TimeSpan.FromSeconds(_farmManager.GetRecipeTime(bed.Definition, recipe));
        GrowTime.Show(DurationText.OfWork(time).Write(time, _localizationManager));
        InventoryAmountText.Show(_inventoryManager.GetValue(ExchangeType.ResourceItem, recipe.Product));
    }
}
