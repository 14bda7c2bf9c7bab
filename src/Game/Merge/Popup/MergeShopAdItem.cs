/*
 * Offers the reward of a film in the energy shop. Init writes the amount and gives WatchButton a
 * callback, which registers the ad's custom time, gives the rewards and closes the shop.
 */
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Merge.Popup;

/// <summary>Some of the table's energy for a film.</summary>
public sealed class MergeShopAdItem : Component
{
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;

    public Label AmountText { get; set; } = null!; // both are set by the template
    public RewardedAdButton WatchButton { get; set; } = null!;

    public void Init(RewardedAdInfo info, MergeShopPopup popup)
    {
        AmountText.Text = info.DescribeAmount();
        WatchButton.Init(AdKeys.MERGE_SHOP_POPUP_AD, () =>
        {
            _adActivationManager.InitCustomTimeRegister(AdKeys.MERGE_SHOP_POPUP_AD);
            _rewardGiver.Give(info.AdRewards, LogConstants.WATCH_REWARD_MERGESHOP, AdKeys.RewardTitle);
            // Asks whether the shop is open first, as the callback runs later than Init.
            popup.CloseIfOpen();
        });
    }
}
