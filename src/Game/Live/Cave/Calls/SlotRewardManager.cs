using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>Adds up what a call brings.</summary>
public sealed class SlotRewardManager
{
    [Inject] private readonly List<ISlotRewardProvider> _slotRewardGivers = null!;

    /// <summary>Each kind of thing once.</summary>
    public List<ExchangeData> GetFinalRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier) =>
        ExchangeDataCombiner.GetCombinedListForSameExchanges(
            _slotRewardGivers.SelectMany(giver => giver.GetRewards(rewardInfos, multiplier)));
}
