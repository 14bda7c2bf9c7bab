using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Peek;

namespace BrindleCove.Game.Economy.Rewards.Cells;

/// <summary>A reward in a list: its picture and how much of it.</summary>
public class RewardsAreaItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public Label? Text { get; set; } // both are set by the template
    public Image Icon { get; set; } = null!;

    /// <summary>What it shows; none before the first <see cref="Init(ExchangeData)"/>.</summary>
    public ExchangeData? Reward { get; private set; }

    public void Init(ExchangeData reward)
    {
        ResetUI();
        Reward = reward;
        Text?.Text = reward.NeedsNoCount()
            ? ""
            : string.Create(CultureInfo.InvariantCulture, $"{(reward.Type == ExchangeType.Score ? "" : "x")}{reward.Value}");
        _inventoryInfoProvider.SetIcon(Icon, reward);
    }

    public virtual void ResetUI()
    {
        Icon.Object.SetActive(true);
        Text?.Object.SetActive(true);
    }
}

/// <summary>The same for a place that may hold several: then it is a chest, into which the player can look.</summary>
public sealed class RewardsAreaItemMultiple : RewardsAreaItem
{
    private IReadOnlyList<ExchangeData>? _rewards;

    public PeekableRewardContainerItem? ChestItem { get; set; } // set by the template

    /// <param name="rewards">What is in it.</param>
    /// <param name="container">Where the chest stands while the player looks into it, in front of its neighbours.</param>
    public void Init(IReadOnlyList<ExchangeData> rewards, RectTransform container)
    {
        if (rewards is [var single])
        {
            _rewards = null;
            Init(single);
            return;
        }

        ResetUI();
        _rewards = rewards;
        Icon.Object.SetActive(false);
        Text?.Object.SetActive(false);
        ChestItem?.Object.SetActive(true);
        ChestItem?.Init(ChestItem.IconImage.Sprite, rewards, container, isRewardsClaimed: false);
    }

    public IReadOnlyList<ExchangeData> GetExchangeData() => _rewards ?? (Reward == null ? [] : [Reward]);

    public override void ResetUI()
    {
        base.ResetUI();
        Icon.Sprite = null;
        ChestItem?.Object.SetActive(false);
    }
}

public static class RewardsAreaBuilders
{
    private const float Width = 140;
    private const float Height = 154;

    /// <summary>A card with one reward, to be filled with <c>Init</c>.</summary>
    public static RewardsAreaItem RewardCell(this Builder b, Component parent, float scale = 1)
    {
        var parts = b.RewardItem(parent, null, "", Width * scale, Height * scale);
        var cell = parts.Root.Object.Add<RewardsAreaItem>();
        (cell.Icon, cell.Text) = (parts.Icon, parts.Text);
        return cell;
    }
}
