using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>Gives something for each call.</summary>
public interface ISlotRewardProvider
{
    /// <param name="rewardInfos">The symbols of the echoes.</param>
    /// <param name="multiplier">How loud the call was.</param>
    IEnumerable<ExchangeData> GetRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier);
}
