using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>A gift: things to have, and advantages.</summary>
public sealed record RewardData(IReadOnlyList<ExchangeData> ExchangeRewards, IReadOnlyList<BuffInfo> BuffRewards)
{
    public int RewardsCount => ExchangeRewards.Count + BuffRewards.Count;
}
