using System.Globalization;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Merge.Orders;

/// <summary>One thing that an order pays.</summary>
public sealed class MergeOrderReward : Component
{
    private const float IconRoom = 45;

    public Image Icon { get; set; } = null!; // both are set by the template
    public Label AmountText { get; set; } = null!;
    public ExchangeData ExchangeData { get; private set; } = null!; // set by Init
    public float Width => IconRoom + AmountText.PreferredSize.X;

    public void Init(ExchangeData exchange)
    {
        ExchangeData = exchange;
        AmountText.Text = exchange.Value.ToString(CultureInfo.InvariantCulture);
    }
}
