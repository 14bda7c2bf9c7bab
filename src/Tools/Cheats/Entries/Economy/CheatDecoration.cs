using BrindleCove.Framework.Data;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Things to decorate the island with.</summary>
public sealed class CheatDecoration() : ItemCheat(ExchangeType.DecorationItem)
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly DecorationManager _decorationManager = null!;

    public override string Icon => "flower-pot";

    public override void Prepare()
    {
        var categories = Enum.GetNames<DecorationItemCategory>();
        this.SetDropdownArgument(Category, categories, 0, UpdateArgs);
        UpdateArgs(categories[0]); // what is chosen already can't be chosen
        this.SetButtonArgument("Have All Decoration Items (Immediate)", HaveAllDecorationItems);
        this.SetButtonArgument("Add value to every decoration item(After Apply)", AddEveryDecorationItem);
    }

    /// <summary>Gives so many more, though the field begins with how many one has.</summary>
    /// <exception cref="ArgumentException">Decorations are never taken away.</exception>
    public override void ApplyCheat()
    {
        if (SelectedItemType != 0) Give(SelectedItemType, GetCount());
    }

    private void UpdateArgs(string category) => ShowItems(GetDecorationItemKeys(Enum.Parse<DecorationItemCategory>(category)));

    private IEnumerable<(int Type, string Name)> GetDecorationItemKeys(DecorationItemCategory category) =>
        (_decorationManager.GetDecorationItemsInfoListByCategory(category) ?? []).Select(item => (item.Type, item.TemplateName));

    private void HaveAllDecorationItems()
    {
        foreach (var item in _decorationManager.GetAllDecorationItemInfoList())
            if (!_decorationManager.IsDecorationItemBought(item.Type)) Give(item.Type, 1);
    }

    private void AddEveryDecorationItem()
    {
        var count = GetCount();
        foreach (var item in _decorationManager.GetAllDecorationItemInfoList()) Give(item.Type, count);
    }

    private int GetCount()
    {
        var count = this.GetIntArgument(Value) ?? 0;
        return count >= 0 ? count : throw new ArgumentException("Decorations are kept for good: one can only give more");
    }

    private void Give(int type, int count) =>
        _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.DecorationItem, type, count), 0);
}
