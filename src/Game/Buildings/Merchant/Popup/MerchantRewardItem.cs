using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>One thing on a note: what a customer wants, or what they pay.</summary>
public sealed class MerchantRewardItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public Image Icon { get; set; } = null!; // both are set by the template
    public Label AmountText { get; set; } = null!;

    public void Init(ExchangeData reward)
    {
        _inventoryInfoProvider.SetNamedIcon(Icon, reward);
        AmountText.Text = reward.Value.ToString(CultureInfo.InvariantCulture);
        AmountText.Sized(AmountText.PreferredSize.X + 4, AmountText.Rect().Rect.Height);
    }
}
