using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Rewards.Track;

/// <summary>A gift on a <see cref="RewardBar"/>, in a ring of wood. A tap shows what is in it.</summary>
public sealed class RewardStop : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    public PeekableRewardContainerItem Peek { get; set; } = null!; // all of these are set by the template
    public Image Ring { get; set; } = null!;
    public Label Amount { get; set; } = null!;
    public Glow Glow { get; set; } = null!;

    /// <param name="rewards">A single one is shown as it is.</param>
    /// <param name="icon">Stands for several.</param>
    /// <param name="focusedRoot">In front of the neighbours, while the player looks into it.</param>
    /// <param name="isClaimed">They have had it.</param>
    public void Init(IReadOnlyList<ExchangeData> rewards, Sprite icon, RectTransform focusedRoot, bool isClaimed)
    {
        Peek.Init(icon, rewards, focusedRoot, isClaimed);
        var single = rewards is [var one] ? one : null;
        if (single != null) _inventoryInfoProvider.SetIcon(Peek.IconImage, single);
        Amount.Text = single is { Value: > 1 } ? _tweenManager.GetTweenAmountText(single) : "";
        ShowClaimed(isClaimed);
    }

    public void SetClaimed()
    {
        Peek.SetRewardsAsClaimed(refresh: true);
        ShowClaimed(true);
    }

    private void ShowClaimed(bool isClaimed)
    {
        Ring.Color = isClaimed ? Peek.IconClaimedTint : Color.White;
        Amount.Object.SetActive(!isClaimed);
    }
}
