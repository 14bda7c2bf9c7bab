/*
 * Shows one kind of goods in the list: picture, name, amount and whether it can be sold. The list
 * hands the goods to UpdateContent, and a tap passes the whole cell through the context to the
 * popup, which reads Info and opens a panel beside it.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>One kind of goods on its shelf.</summary>
public sealed class InventoryItemView : Cell<ResourceItemInfo, InventoryItemViewContext>
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Label NameText { get; set; } = null!; // all of these are set by the template
    public Label AmountText { get; set; } = null!;
    public Image Icon { get; set; } = null!;

    /// <summary>It can be sold.</summary>
    public SceneObject CoinObject { get; set; } = null!;
    public Button Button { get; set; } = null!;

    public ResourceItemInfo Info { get; private set; } = new(); // the right one comes with UpdateContent

    public override void UpdateContent(ResourceItemInfo item)
    {
        Info = item;
        Object.Name = string.Create(CultureInfo.InvariantCulture, $"Goods_{item.Type}");
        NameText.Text = _localizationManager.GetLocalizedString(item.TranslationKey);
        // The cell doesn't listen to the inventory, so a changed amount appears only when
        // UpdateContent runs again.
        AmountText.Text = _inventoryManager.GetValue(ExchangeType.ResourceItem, item.Type).ToString(CultureInfo.InvariantCulture);
        _inventoryInfoProvider.SetIcon(Icon, item.Type);
        CoinObject.SetActive(item.IsSellable);
    }

    /// <summary>
    /// Context is read at the moment of the tap, not when the handler is added.
    /// </summary>
    protected override void OnStart() => Button.Clicked.Add(() => Context.OnCellClicked(this));
}

public sealed record InventoryItemViewContext(Action<InventoryItemView> OnCellClicked);
