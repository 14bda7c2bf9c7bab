using System.Globalization;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Changes how many one has of a thing that is chosen from a list.</summary>
/// <param name="exchangeType">Of all things in the list.</param>
public abstract class ItemCheat(int exchangeType) : BaseCheat
{
    protected const string Category = "Category";
    protected const string Value = "Value";
    private const string Item = "Item";

    [Inject] protected readonly InventoryManager Inventory = null!;

    /// <summary>0 while none is shown.</summary>
    protected int SelectedItemType { get; private set; }

    /// <summary>Lists them, and chooses the first.</summary>
    protected void ShowItems(IEnumerable<(int Type, string Name)> items)
    {
        var options = items.Select(item => string.Create(CultureInfo.InvariantCulture, $"{item.Type}-{item.Name}")).ToList();
        this.SetDropdownArgument(Item, options, 0, ItemSelected);
        ItemSelected(options.FirstOrDefault(""));
    }

    private void ItemSelected(string option)
    {
        SelectedItemType = int.TryParse(option.Split('-')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var type) ? type : 0;
        this.SetIntArgument(Value, Inventory.GetValue(exchangeType, SelectedItemType));
        this.RefreshView();
    }
}
