using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>Rewards in rows. They are to be handed to the exchanges before, with the same reasons.</summary>
public class RewardPopupData(string templateName = "RewardPopup", int queuePriority = PopupQueueOrders.Default)
    : RewardsPopupData(templateName, templateName, queuePriority)
{
    public required IReadOnlyList<ExchangeData> Rewards { get; init; }

    /// <summary>Its goods are promised like everything else, and are in the storage only when it opens: it may wait long before that.</summary>
    public bool HoldsGoods { get; set; }

    /// <summary>The icons stay where they are, and nothing is submitted.</summary>
    public bool SkipRewardTween { get; init; }
    public Action? OnCompleteCallback { get; init; }

    /// <summary>Plays when it opens.</summary>
    public ParticleEmitter? OpeningAnim { get; init; }

    public int ExchangeLogConstant => ExchangeLogConstants.FirstOrDefault();
    public int ExchangeReasonItemId => ExchangeReasonItemIds.FirstOrDefault();

    /// <summary>What is to be submitted for each reward, in their order.</summary>
    public IReadOnlyList<SubmitData> GetSubmitData() => WithReasons(Rewards);
}
