using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Live.Cascades;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>While the cave sings, each call that opens no cards also brings the token of the song: one of the track that runs.</summary>
public sealed class SlotFixedCascadeRewardProvider : ISlotRewardProvider
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly CascadeManager _cascadeManager = null!;

    public IEnumerable<ExchangeData> GetRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier) =>
        GetFixedCascadeReward() is { Value: > 0 } token ? [new(token.Type, token.SubType, token.Value * multiplier)] : [];

    /// <summary>Of the track that runs now; none while none runs.</summary>
    public ExchangeData? GetFixedCascadeReward() =>
        _cascadeManager.GetActiveCascadeToken(CascadeFeatureConstants.CASCADE_SLOT_FEATURE) is { } token
            ? new(token.Type, token.SubType, _configurationManager.GetIntConfiguration("Slot.Fixed.Cascade.Reward", 0))
            : null;
}
