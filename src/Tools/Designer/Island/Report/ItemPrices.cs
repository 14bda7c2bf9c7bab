using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Tools.Designer.Island.Report;

/// <summary>Sums up what it would cost and give to clear items.</summary>
public sealed class ItemPrices
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly ClearingPrices _clearingPrices = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;

    /// <summary>False for an item that has no row in the table: it costs and gives nothing.</summary>
    public bool Add(MapItemDefinition definition, TotalItemExchanges totals)
    {
        if (_mapItemInfoManager.GetInfo(definition) is not { } info) return false;
        foreach (var reward in _mapItemInfoManager.GetItemFilteredRewards(info)
            .Concat(_rewardPackManager.GetCappedRewards(info.RewardPackId))) totals.AddReward(reward);
        totals.AddEnergyRequirement(_clearingPrices.GetRequiredEnergy(definition));
        if (info.NeededGoods is { } needed) totals.AddRequirement(needed);
        if (info.GemRequirement > 0) totals.AddRequirement(new(ExchangeType.Score, ScoreType.Gem, info.GemRequirement));
        return true;
    }
}
