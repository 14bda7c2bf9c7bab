/*
 * Fills one entry in the list of a chest's rewards, icon and amount, from a single call of Init.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>One thing that lies in a chest.</summary>
public sealed class SpecialChestInteractionRewardItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public Image RewardIcon { get; set; } = null!; // both set by the template
    public Label RewardAmountText { get; set; } = null!;

    public void Init(ExchangeData reward)
    {
        _inventoryInfoProvider.SetIcon(RewardIcon, reward);
        // A value of 5 reads x5. Where no count is needed the text is emptied, so that nothing
        // from the template stays visible.
        RewardAmountText.Text = reward.NeedsNoCount() ? "" : "x" + reward.Value.ToString(CultureInfo.InvariantCulture);
    }
}
