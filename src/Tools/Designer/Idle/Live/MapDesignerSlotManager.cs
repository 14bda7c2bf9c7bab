/*
 * Answers as a slot that is unavailable, out of tokens and without rewards. The availability
 * checks, the token count and the call itself agree, so a caller that asks any of them gets no
 * spin to go on with. No state is held, so calls may come in any order and a spin amount that is
 * added does not show up later.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Tools.Designer.Idle.Live;

/// <summary>The cave is closed.</summary>
public sealed class MapDesignerSlotManager : IdleManager, ISlotManager
{
    public int SpinAmountInCurrentSession => 0;
    public SlotDraw Chances => new(0, 0);
    public bool IsSlotAvailable() => false;
    public bool IsSlotAvailableOnRemote() => false;
    public bool IsSlotLevelAvailable() => false;
    /// <summary>
    /// Uses the shared constant instead of a number of its own, so that code comparing with the
    /// same constant recognises the answer.
    /// </summary>
    public int GetUnlockLevel() => IQuestRequirementSearcher.NotReleasedLevel;
    public void SetSlotActiveOnRemote() { }
    public IReadOnlyList<SlotRewardInfo>? GetRewardInfoPool() => null;
    public IReadOnlyList<SlotRewardInfo>? DecideSlotRewards() => null;
    public List<ExchangeData> GetFinalRewards(IReadOnlyList<SlotRewardInfo> rewardInfos, int multiplier) => [];
    public bool IsHeistReward(IReadOnlyList<ExchangeData> rewards) => false;
    public int GetTokens() => 0;
    public bool IsTokensAvailable(int tokenMultiplier) => false;
    public SlotCall? TryCall(int tokenMultiplier) => null;
    /// <summary>
    /// Empty, not null as in TryCall or DecideSlotRewards: a caller that checks for null goes on,
    /// with no reward to hand out.
    /// </summary>
    public IReadOnlyList<PromisedReward>? TryGiveRewards(IReadOnlyList<ExchangeData> allRewards) => [];
    public void CreateRewardTweens(IReadOnlyList<PromisedReward> rewards, Vector3 position) { }
    public void CreateFloatingExchangeTween(ExchangeData reward, Vector3 position, float positionXValue) { }
    public void StartHeist(int rewardMultiplier) { }
    public void EndHeist() { }
    public int TakeWaitingHeist() => 0;
    public void IncreaseSpinAmount(int spinAmount) { }
    public void ResetSpinAmount() { }
    public List<SlotOrderAnalyzeModel> GenerateBulkOrders(int count) => [];
}
