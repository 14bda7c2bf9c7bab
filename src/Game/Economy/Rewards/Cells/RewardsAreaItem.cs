using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Rewards.Cells;

/// <summary>A reward in a list: its picture and how much of it.</summary>
public class RewardsAreaItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    public Label? Text { get; set; } // both are set by the template
    public Image Icon { get; set; } = null!;

    /// <summary>What it shows; none before <see cref="Init(ExchangeData)"/>, and while a chest stands there.</summary>
    public ExchangeData? Reward { get; private set; }

    public void Init(ExchangeData reward)
    {
        ResetUI();
        Reward = reward;
        Text?.Text = _tweenManager.GetTweenAmountText(reward);
        _inventoryInfoProvider.SetIcon(Icon, reward);
    }

    public virtual void ResetUI()
    {
        Reward = null;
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
