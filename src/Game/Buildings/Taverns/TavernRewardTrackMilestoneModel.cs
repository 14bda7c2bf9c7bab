using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>A gift on the way of a tavern. What is in it is drawn when the tavern opens.</summary>
public sealed class TavernRewardTrackMilestoneModel : RewardTrackTarget
{
    public TavernRewardTrackMilestoneModel(TavernRewardTrackMilestoneInfo info, IEnumerable<ExchangeData> rewards) =>
        (Id, Target, Rewards) = (info.Id, info.Target, rewards.CloneExchangeList());

    public TavernRewardTrackMilestoneModel(WispTavernRewardTrackMilestoneData saved) =>
        (Id, Target, Rewards) = (saved.Id, saved.Target, saved.Rewards.CloneExchangeList());

    public WispTavernRewardTrackMilestoneData ConvertToWisp() => new() { Id = Id, Target = Target, Rewards = Rewards.CloneExchangeList() };
}
