using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <param name="prizeType">What the player has won.</param>
/// <param name="earnedRewards">What is in it.</param>
/// <param name="furnaceType">Which furnace gave it.</param>
public sealed class FurnaceRewardPopupData(string prizeType, IReadOnlyList<PromisedReward> earnedRewards, string furnaceType)
    : PopupData(nameof(FurnaceRewardPopup))
{
    public string PrizeType { get; } = prizeType;
    public IReadOnlyList<PromisedReward> EarnedRewards { get; } = earnedRewards;
    public string FurnaceType { get; } = furnaceType;
}
