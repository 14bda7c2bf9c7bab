using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Goods: one of them, found by name, number or category, or all at once.</summary>
public sealed class CheatResourceItem : BaseCheat
{
    private const string Category = "Category";
    private const string Name = "Name";
    private const string Id = "ID";
    private const string Item = "Item";
    private const string Value = "Value";

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private readonly List<string> _categoryList = [.. Enum.GetNames<ResourceItemCategory>()];
    private ResourceItemCategory _selectedCategory;
    private int _selectedItemType;

    public CheatResourceItem() => this.MarkAsStarred();

    public override string Icon => "storage";

    private static IEnumerable<ResourceItemCategory> Categories =>
        Enum.GetValues<ResourceItemCategory>().Where(category => category != ResourceItemCategory.None);

    public override void Prepare()
    {
        this.SetDropdownArgument(Category, _categoryList, 0, UpdateArgs);
        this.SetStringArgument(Name, "", OnNameChanged);
        this.SetStringArgument(Id, "", OnIdChanged);
        this.SetDropdownArgument(Item, [], 0, ItemSelected);
        this.SetIntArgument(Value, 0);
        this.SetButtonArgument("Add value to every item", () => Change(Categories, isAdded: true));
        this.SetButtonArgument("Set value of every item", () => Change(Categories, isAdded: false));
        this.SetButtonArgument("Add value to every item in category", () => Change([_selectedCategory], isAdded: true));
        this.SetButtonArgument("Set value of every item in category", () => Change([_selectedCategory], isAdded: false));
    }

    public override void ApplyCheat()
    {
        if (this.GetIntArgument(Value) is { } value && _selectedItemType != 0)
            _inventoryManager.SetValue(ExchangeType.ResourceItem, _selectedItemType, value);
    }

    private void UpdateArgs(string category)
    {
        if (category == nameof(ResourceItemCategory.None)) return;
        _selectedCategory = Enum.Parse<ResourceItemCategory>(category);
        this.SetDropdownArgument(Category, _categoryList, _categoryList.IndexOf(category), UpdateArgs);
        ShowItems(ItemsOf(_selectedCategory));
    }

    private void OnNameChanged(string text)
    {
        this.SetStringArgument(Name, text);
        ShowItems(AllItems.Where(item => NameOf(item).Contains(text, StringComparison.CurrentCultureIgnoreCase)));
    }

    private void OnIdChanged(string text)
    {
        this.SetStringArgument(Id, text);
        ShowItems(AllItems.Where(item => item.Type.ToString(CultureInfo.InvariantCulture).StartsWith(text, StringComparison.Ordinal)));
    }

    private IEnumerable<ResourceItemInfo> AllItems => _resourceItemManager.GetAllResourceItemInfos().OrderBy(item => item.Type);
    private IEnumerable<ResourceItemInfo> ItemsOf(ResourceItemCategory category) => AllItems.Where(item => item.Category == category);
    private string NameOf(ResourceItemInfo item) => _localizationManager.GetLocalizedString(item.TranslationKey);

    private void ShowItems(IEnumerable<ResourceItemInfo> items)
    {
        var options = items.Select(item => string.Create(CultureInfo.InvariantCulture, $"{item.Type}-{NameOf(item)}")).ToList();
        this.SetDropdownArgument(Item, options, 0, ItemSelected);
        if (options.Count > 0) ItemSelected(options[0]);
        this.RefreshView();
    }

    private void ItemSelected(string option)
    {
        _selectedItemType = int.TryParse(option.Split('-')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var type) ? type : 0;
        this.SetIntArgument(Value, _inventoryManager.GetValue(ExchangeType.ResourceItem, _selectedItemType));
        this.RefreshView();
    }

    private void Change(IEnumerable<ResourceItemCategory> categories, bool isAdded)
    {
        if (this.GetIntArgument(Value) is not { } value) return;
        foreach (var type in categories.SelectMany(ItemsOf).Select(item => item.Type))
            _inventoryManager.SetValue(ExchangeType.ResourceItem, type,
                value + (isAdded ? _inventoryManager.GetValue(ExchangeType.ResourceItem, type) : 0));
    }
}
