using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Goods: one of them, found by name, number or category, or all at once.</summary>
public sealed class CheatResourceItem : ItemCheat
{
    private const string Name = "Name";
    private const string Id = "ID";

    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private ResourceItemCategory _selectedCategory;

    public CheatResourceItem() : base(ExchangeType.ResourceItem) => this.MarkAsStarred();

    public override string Icon => "storage";

    private static IEnumerable<ResourceItemCategory> Categories =>
        Enum.GetValues<ResourceItemCategory>().Where(category => category != ResourceItemCategory.None);

    public override void Prepare()
    {
        _selectedCategory = ResourceItemCategory.None;
        this.SetDropdownArgument(Category, Enum.GetNames<ResourceItemCategory>(), 0, UpdateArgs);
        this.SetStringArgument(Name, "", OnNameChanged);
        this.SetStringArgument(Id, "", OnIdChanged);
        ShowItems([]);
        this.SetButtonArgument("Add value to every item", () => Change(Categories, isAdded: true));
        this.SetButtonArgument("Set value of every item", () => Change(Categories, isAdded: false));
        this.SetButtonArgument("Add value to every item in category", () => Change([_selectedCategory], isAdded: true));
        this.SetButtonArgument("Set value of every item in category", () => Change([_selectedCategory], isAdded: false));
    }

    public override void ApplyCheat()
    {
        if (this.GetIntArgument(Value) is { } value && SelectedItemType != 0)
            Inventory.SetValue(ExchangeType.ResourceItem, SelectedItemType, value);
    }

    private void UpdateArgs(string category)
    {
        _selectedCategory = Enum.Parse<ResourceItemCategory>(category);
        if (_selectedCategory != ResourceItemCategory.None) Show(ItemsOf(_selectedCategory));
    }

    private void OnNameChanged(string text)
    {
        this.SetStringArgument(Name, text);
        Show(AllItems.Where(item => NameOf(item).Contains(text, StringComparison.CurrentCultureIgnoreCase)));
    }

    private void OnIdChanged(string text)
    {
        this.SetStringArgument(Id, text);
        Show(AllItems.Where(item => item.Type.ToString(CultureInfo.InvariantCulture).StartsWith(text, StringComparison.Ordinal)));
    }

    private IEnumerable<ResourceItemInfo> AllItems => _resourceItemManager.GetAllResourceItemInfos().OrderBy(item => item.Type);
    private IEnumerable<ResourceItemInfo> ItemsOf(ResourceItemCategory category) => AllItems.Where(item => item.Category == category);
    private string NameOf(ResourceItemInfo item) => _localizationManager.GetLocalizedString(item.TranslationKey);
    private void Show(IEnumerable<ResourceItemInfo> items) => ShowItems(items.Select(item => (item.Type, NameOf(item))));

    private void Change(IEnumerable<ResourceItemCategory> categories, bool isAdded)
    {
        if (this.GetIntArgument(Value) is not { } value) return;
        foreach (var type in categories.SelectMany(ItemsOf).Select(item => item.Type))
            Inventory.SetValue(ExchangeType.ResourceItem, type,
                value + (isAdded ? Inventory.GetValue(ExchangeType.ResourceItem, type) : 0));
    }
}
