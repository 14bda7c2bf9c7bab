/*
 * Shows the first rewards of a chest together with its price in goods, or the opening text if
 * there is no price. Init keeps the requirement, builds the reward entries and calls Refresh,
 * which switches the labels and the two button pictures. Refresh may be called again whenever the
 * stock has changed: it reads the amounts anew and leaves the rewards alone.
 */
using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts.Colors;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>What lies in a chest, and the key that it wants. Some want none.</summary>
public sealed class SpecialChestInteractionUI : Component
{
    /// <summary>
    /// Rewards after the fourth get no entry and add no width.
    /// </summary>
    private const int MAX_REWARD_SHOW = 4;
    private const float WIDTH_REWARD = 150;
    private const float MIN_WIDTH = 300;

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly TextColorInfoProvider _textColorInfoProvider = null!;

    private ExchangeData? _itemRequirement;

    /// <summary>Off while it is folded: changes in the storage don't concern it.</summary>
    public bool IsVisible { get; private set; }

    // Set by the template.
    public RectTransform MyRect { get; set; } = null!;
    public Template<SpecialChestInteractionRewardItem> RewardItem { get; set; } = null!;
    public RectTransform RewardsRoot { get; set; } = null!;
    public SceneObject FakeButtonGreen { get; set; } = null!;
    public SceneObject FakeButtonGray { get; set; } = null!;
    public Label ResourceItemInventoryAmountText { get; set; } = null!;
    public Label ResourceItemNeededAmountText { get; set; } = null!;
    public SceneObject OpenText { get; set; } = null!;

    public void Init(ExchangeData? itemRequirement, List<ExchangeData> rewards)
    {
        _itemRequirement = itemRequirement;
        IsVisible = true;
        ShowRewards(rewards);
        Refresh();
    }

    /// <summary>
    /// Only the flag changes here, nothing is hidden. Unfolding refreshes at once, because the
    /// stock may have changed in the meantime. Refresh itself doesn't look at the flag.
    /// </summary>
    public void SetVisibilityState(bool isVisible)
    {
        IsVisible = isVisible;
        if (isVisible) Refresh();
    }

    public void Refresh()
    {
        OpenText.SetActive(_itemRequirement == null);
        ResourceItemNeededAmountText.Object.SetActive(_itemRequirement != null);
        ResourceItemInventoryAmountText.Object.SetActive(_itemRequirement != null);
        // Without a requirement ShowPrice isn't called, and the green button is shown.
        var isEnough = _itemRequirement == null || ShowPrice(_itemRequirement);
        FakeButtonGreen.SetActive(isEnough);
        FakeButtonGray.SetActive(!isEnough);
    }

    /// <summary>True if the player can pay it.</summary>
    private bool ShowPrice(ExchangeData needed)
    {
        var held = _inventoryManager.GetValue(needed.Type, needed.SubType);
        var isEnough = held >= needed.Value;
        HeldAmount.Write(held, ResourceItemInventoryAmountText, needed.Value, ResourceItemNeededAmountText);
        _textColorInfoProvider.SetTextColor(ResourceItemInventoryAmountText, isEnough ? TextColorType.White : TextColorType.Red);
        return isEnough;
    }

    private void ShowRewards(List<ExchangeData> rewards)
    {
        // The old entries go first, or a second Init would add its rewards to them.
        RewardsRoot.RemoveChildren();
        var shown = rewards.Take(MAX_REWARD_SHOW).ToList();
        foreach (var reward in shown) RewardItem.Create(RewardsRoot).Init(reward);
        // Up to two rewards get the minimum of 300, three get 450 and four get 600. The height
        // stays.
        MyRect.SetSize(new(Math.Max(shown.Count * WIDTH_REWARD, MIN_WIDTH), MyRect.Rect.Height));
    }
}
