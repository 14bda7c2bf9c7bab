using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Rewards;

public static class RewardLists
{
    /// <summary>Nobody should be handed a 0, as <see cref="IRewardPackManager.GetCappedRewards(int)"/> may give.</summary>
    public static List<ExchangeData> WithoutNothing(this List<ExchangeData> rewards) => rewards.FindAll(reward => reward.Value > 0);
}
