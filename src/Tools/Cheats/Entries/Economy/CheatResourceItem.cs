using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange.Handlers;
using BrindleCove.Game.Economy.Items;
using static System.FormattableString;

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
        this.SetButtonArgument("Add value to every item", () => LoopEachItem(isAdded: true));
        this.SetButtonArgument("Set value of every item", () => LoopEachItem(isAdded: false));
        this.SetButtonArgument("Add value to every item in category", () => LoopSelectedCategory(isAdded: true));
        this.SetButtonArgument("Set value of every item in category", () => LoopSelectedCategory(isAdded: false));
    }

    /// <exception cref="ArgumentException">Nobody can hold so many.</exception>
    public override void ApplyCheat()
    {
        if (SelectedItemType != 0) Change([SelectedItemType], isAdded: false);
    }

    private void UpdateArgs(string category)
    {
        _selectedCategory = Enum.Parse<ResourceItemCategory>(category);
        if (_selectedCategory != ResourceItemCategory.None) ShowItems(GetResourceItemKeys(ItemsOf(_selectedCategory)));
    }

    private void OnNameChanged(string text)
    {
        this.SetStringArgument(Name, text);
        ShowItems(GetResourceItemKeys(GetFilteredItemListByName(text)));
    }

    private void OnIdChanged(string text)
    {
        this.SetStringArgument(Id, text);
        ShowItems(GetResourceItemKeys(GetFilteredItemListById(text)));
    }

    private IEnumerable<ResourceItemInfo> allItems => _resourceItemManager.GetAllResourceItemInfos().OrderBy(item => item.Type);
    private IEnumerable<ResourceItemInfo> ItemsOf(ResourceItemCategory category) => allItems.Where(item => item.Category == category);
    private string NameOf(ResourceItemInfo item) => _localizationManager.GetLocalizedString(item.TranslationKey);

    private IEnumerable<ResourceItemInfo> GetFilteredItemListByName(string text) =>
        allItems.Where(item => NameOf(item).Contains(text, StringComparison.CurrentCultureIgnoreCase));

    private IEnumerable<ResourceItemInfo> GetFilteredItemListById(string text) =>
        allItems.Where(item => item.Type.ToString(CultureInfo.InvariantCulture).StartsWith(text, StringComparison.Ordinal));

    private IEnumerable<(int Type, string Name)> GetResourceItemKeys(IEnumerable<ResourceItemInfo> items) =>
        items.Select(item => (item.Type, NameOf(item)));

    private void LoopEachItem(bool isAdded) => ChangeAll(Categories, isAdded);
    private void LoopSelectedCategory(bool isAdded) => ChangeAll([_selectedCategory], isAdded);

    private void ChangeAll(IEnumerable<ResourceItemCategory> categories, bool isAdded) =>
        Change([.. categories.SelectMany(ItemsOf).Select(item => item.Type)], isAdded);

    /// <summary>Beyond what players can hold, the storage couldn't be counted at the next start, which would never end.</summary>
    private void Change(List<int> items, bool isAdded)
    {
        const int most = InventoryExchangeHandler.MaxAmount;
        if (this.GetIntArgument(Value) is not { } value) return;
        if (value > most || (value < 0 && !isAdded)) throw new ArgumentException(Invariant($"One can hold 0 to {most} of each"));
        foreach (var item in items)
        {
            var held = isAdded ? Inventory.GetValue(ExchangeType.ResourceItem, item) : 0;
            Inventory.SetValue(ExchangeType.ResourceItem, item, Math.Clamp(held + value, 0, most));
        }
    }
}
