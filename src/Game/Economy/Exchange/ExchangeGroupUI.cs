using System.Globalization;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>A row of items, each with a label of its own, that shows the amounts of a list.</summary>
public sealed class ExchangeGroupUI : Component
{
    private Dictionary<ExchangeTypeTuple, ExchangeGroupItemUIData>? _items;

    public List<ExchangeGroupItemUIData> ItemDatas { get; } = [];

    /// <summary>Two labels for one item are an error.</summary>
    public void EnsureInit() => _items ??= ItemDatas.ToDictionary(item => item.TypeTuple);

    /// <summary>Labels of items that the list lacks keep what they say.</summary>
    public void Refresh(IEnumerable<ExchangeData> exchanges)
    {
        EnsureInit();
        foreach (var exchange in exchanges)
        {
            if (_items!.TryGetValue(exchange.GetTuple(), out var item))
                item.ValueText.Text = exchange.Value.ToString(CultureInfo.InvariantCulture);
        }
    }

    protected override void OnStart() => EnsureInit();
}
