using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Live.Cave.Tokens;

/// <summary>Tokens for a film.</summary>
public sealed class SlotShopAdItem : Component
{
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;

    public Label AmountText { get; set; } = null!; // both are set by the template
    public RewardedAdButton WatchButton { get; set; } = null!;

    public void Init(RewardedAdInfo info, SlotShopPopup shop)
    {
        AmountText.Text = info.DescribeAmount();
        WatchButton.Init(AdKeys.SLOT_SHOP_POPUP_AD, () =>
        {
            _adActivationManager.InitCustomTimeRegister(AdKeys.SLOT_SHOP_POPUP_AD);
            shop.CloseIfOpen();

            // At once: what waits for its turn would wait until the player leaves the cave.
            _rewardGiver.Give(info.AdRewards, LogConstants.WATCH_REWARD_SLOTSHOP, AdKeys.RewardTitle, isAtOnce: true);
        });
    }
}
