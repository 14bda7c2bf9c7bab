using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Sail.Popup;

/// <summary>The ship can go further: where to, and what comes with it.</summary>
public sealed class SailUpgradeRewardPopupData(string mapIndex, int stage) : RewardPopupData("SailUpgradeRewardPopup")
{
    /// <summary>The island that she reaches now.</summary>
    public string MapIndex => mapIndex;
    public int Stage => stage;

    public static SailUpgradeRewardPopupData For(SailUpgradeRequirement reached, int stage) => new(reached.RequiredMapIndex, stage)
    {
        TranslationKey = "sailupgrade.reward.title",
        ExchangeLogConstants = [LogConstants.SAIL_UPGRADED],
        ExchangeReasonItemIds = [stage],
        Rewards = reached.Rewards.ExchangeRewards,
    };
}
