/*
 * Groups equal symbols and multiplies each group's amount for its count by the loudness; a group
 * that comes to 0 yields no reward at all.
 */
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>Each symbol pays by how many echoes show it.</summary>
public sealed class SlotBaseRewardProvider : ISlotRewardProvider
{
    public IEnumerable<ExchangeData> GetRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier) =>
        from alike in rewardInfos.GroupBy(info => info)
        let value = multiplier * alike.Key.GetAmount(alike.Count())
        where value != 0
        select new ExchangeData(alike.Key.Reward.Type, alike.Key.Reward.SubType, value);
}
