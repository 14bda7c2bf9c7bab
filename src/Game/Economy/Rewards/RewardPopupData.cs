/*
 * Carries what RewardPopup needs to show its promises, and how it behaves when it opens and
 * closes.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>Rewards in rows.</summary>
public class RewardPopupData(string name = nameof(RewardPopup), int queuePriority = PopupQueueOrders.Default)
    : RewardsPopupData(name, queuePriority)
{
    public IReadOnlyList<ExchangeData> Rewards => Promises.Rewards();

    /// <summary>The icons stay where they are, and bring nothing.</summary>
    public bool SkipRewardTween { get; init; }
    /// <summary>
    /// RewardPopup calls it on closing, before the icons fly and before Callback, even if
    /// SkipRewardTween is set.
    /// </summary>
    public Action? OnCompleteCallback { get; init; }

    /// <summary>Plays when it opens.</summary>
    public ParticleEmitter? OpeningAnim { get; init; }

    /// <summary>
    /// Speaks for the first promise only, and is 0 without promises.
    /// </summary>
    public int ExchangeLogConstant => ExchangeLogConstants.FirstOrDefault();
    public int ExchangeReasonItemId => ExchangeReasonItemIds.FirstOrDefault();
}
