using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>
/// Pays rewards when the first of their icons arrives. <see cref="RewardGiver"/>, or whoever shows them, has handed them to
/// <see cref="ExchangeManagerWrapper.HandleConditionalExchange(ExchangeData, int, int, Func{bool}, bool, IReadOnlyDictionary{string, object})"/>
/// before, with the same reasons.
/// </summary>
public sealed class RewardSettler
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    public void Settle(IEnumerable<SubmitData> rewards) => Submit(rewards.Where(reward => !ExchangeManagerWrapper.IsGivenAtOnce(reward.ExchangeData)));

    /// <summary>Pays what else is given at once, for a window that has held it back (<see cref="RewardPopupData.HoldsGoods"/>).</summary>
    public void SettleGoods(IEnumerable<SubmitData> rewards) => Submit(rewards.Where(reward => ExchangeManagerWrapper.IsGivenAtOnce(reward.ExchangeData)));

    /// <summary>Pays everything, for a window that won't be shown.</summary>
    public void SettleAll(IReadOnlyList<SubmitData> rewards) => Submit(rewards);

    private void Submit(IEnumerable<SubmitData> rewards)
    {
        foreach (var reward in rewards) _exchangeManagerWrapper.Submit(reward.ExchangeData, reward.LogConstant, reward.ItemId);
        _dataManager.SyncData(false);
    }
}
