using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Rewards;

public static class RewardLists
{
    /// <summary>For what <see cref="IRewardPackManager.GetCappedRewards(int)"/> gives: nobody should be handed a 0.</summary>
    public static List<ExchangeData> WithoutNothing(this List<ExchangeData> rewards) => rewards.FindAll(reward => reward.Value > 0);
}
