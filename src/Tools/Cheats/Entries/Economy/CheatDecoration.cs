using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Things to decorate the island with.</summary>
public sealed class CheatDecoration : BaseCheat
{
    private const string Category = "Category";
    private const string Item = "Item";
    private const string Value = "Value";

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly DecorationManager _decorationManager = null!;

    private readonly List<string> _categoryList = [.. Enum.GetNames<DecorationItemCategory>()];
    private int _selectedItemType;

    public override string Icon => "flower-pot";

    public override void Prepare()
    {
        this.SetDropdownArgument(Category, _categoryList, 0, UpdateArgs);
        this.SetDropdownArgument(Item, [], 0, ItemSelected);
        this.SetIntArgument(Value, 0);
        this.SetButtonArgument("Have All Decoration Items (Immediate)", HaveAllDecorationItems);
        this.SetButtonArgument("Add value to every decoration item(After Apply)", AddEveryDecorationItem);
    }

    public override void ApplyCheat()
    {
        if (this.GetIntArgument(Value) is { } value && _selectedItemType != 0) Give(_selectedItemType, value);
    }

    private void UpdateArgs(string category)
    {
        this.SetDropdownArgument(Category, _categoryList, _categoryList.IndexOf(category), UpdateArgs);
        var items = _decorationManager.GetDecorationItemsInfoListByCategory(Enum.Parse<DecorationItemCategory>(category)) ?? [];
        var options = items.Select(item => string.Create(CultureInfo.InvariantCulture, $"{item.Type}-{item.TemplateName}")).ToList();
        this.SetDropdownArgument(Item, options, 0, ItemSelected);
        if (options.Count > 0) ItemSelected(options[0]);
        this.RefreshView();
    }

    private void ItemSelected(string option)
    {
        _selectedItemType = int.TryParse(option.Split('-')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var type) ? type : 0;
        this.SetIntArgument(Value, _inventoryManager.GetValue(ExchangeType.DecorationItem, _selectedItemType));
        this.RefreshView();
    }

    private void HaveAllDecorationItems()
    {
        foreach (var item in _decorationManager.GetAllDecorationItemInfoList())
            if (!_decorationManager.IsDecorationItemBought(item.Type)) Give(item.Type, 1);
    }

    private void AddEveryDecorationItem()
    {
        if (this.GetIntArgument(Value) is not { } value) return;
        foreach (var item in _decorationManager.GetAllDecorationItemInfoList()) Give(item.Type, value);
    }

    private void Give(int type, int count) =>
        _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.DecorationItem, type, count), 0);
}
