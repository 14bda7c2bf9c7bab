/*
 * Shows a stage's pay in one of two views that the template has put in the same place. Initialize
 * picks by the number of rewards, switches one view on and the other off, and fills only the
 * visible one.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Peek;

namespace BrindleCove.Game.Live.Cascades.Progress;

/// <summary>What a stage pays: one thing with its amount, or a chest with several.</summary>
public sealed class ResourceRewardArea : Component
{
    private static readonly Color Taken = Color.White.WithAlpha(0.55f);

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public AmountParts Reward { get; set; } = null!; // both are set by the template
    public PeekableRewardContainerItem RewardChest { get; set; } = null!;

    /// <inheritdoc cref="MilestoneRewardItem.Init"/>
    public void Initialize(IReadOnlyList<ExchangeData> rewards, Sprite chest, bool isCompleted, RectTransform focusedRoot)
    {
        // Matches a list of exactly one; an empty list goes to the chest, just as several rewards
        // do.
        var single = rewards is [var one] ? one : null;
        Reward.Root.Object.SetActive(single != null);
        RewardChest.Object.SetActive(single == null);
        if (single != null)
        {
            ShowSingle(single, isCompleted);
            return;
        }

        RewardChest.Init(chest, rewards, focusedRoot, isCompleted);
        // Must follow Init, so that this has the last word on the mark.
        RewardChest.CheckMark.Object.SetActive(false); // the stage bears one already
    }

    private void ShowSingle(ExchangeData reward, bool isCompleted)
    {
        _inventoryInfoProvider.SetNamedIcon(Reward.Icon, reward);
        // Set in both cases, so a view that is filled again loses an earlier fading.
        Reward.Icon.Color = isCompleted ? Taken : Color.White;
        Reward.Text.Object.SetActive(!isCompleted);
        Reward.Text.Text = reward.Value.ToString(CultureInfo.InvariantCulture);
    }
}
