using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>Adds up what a call brings.</summary>
public interface ISlotRewardManager
{
    /// <summary>Each kind of thing once.</summary>
    /// <param name="rewardInfos">The symbols of the echoes.</param>
    /// <param name="multiplier">How loud the call was.</param>
    List<ExchangeData> GetFinalRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier);
}

public sealed class SlotRewardManager : ISlotRewardManager
{
    [Inject] private readonly List<ISlotRewardProvider> _slotRewardGivers = null!;

    public List<ExchangeData> GetFinalRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier) =>
        ExchangeDataCombiner.GetCombinedListForSameExchanges(
            _slotRewardGivers.SelectMany(giver => giver.GetRewards(rewardInfos, multiplier)));
}
