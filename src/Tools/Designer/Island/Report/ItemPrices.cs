using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Tools.Designer.Island.Report;

/// <summary>What it would cost and give to clear an item.</summary>
public sealed class ItemPrices
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;

    public int GetRequiredEnergy(MapItemDefinition definition) => _mapItemInfoManager.GetInfo(definition) == null
        ? 0
        : _mapItemInfoManager.GetItemEnergyRequirement(definition) - SpentEnergy(definition);

    public int GetRequiredEnergyNonBuffed(MapItemDefinition definition) => _mapItemInfoManager.GetInfo(definition) == null
        ? 0
        : _mapItemInfoManager.GetItemEnergyRequirementNonBuffed(definition) - SpentEnergy(definition);

    /// <summary>False for an item that has no row in the table: it costs and gives nothing.</summary>
    public bool Add(MapItemDefinition definition, TotalItemExchanges totals)
    {
        if (_mapItemInfoManager.GetInfo(definition) is not { } info) return false;
        foreach (var reward in _mapItemInfoManager.GetItemFilteredRewards(info)
            .Concat(_rewardPackManager.GetCappedRewards(info.RewardPackId))) totals.AddReward(reward);
        totals.AddEnergyRequirement(GetRequiredEnergy(definition));
        if (info.InventoryRequirement is { Value: > 0 } needed) totals.AddRequirement(needed);
        return true;
    }

    private int SpentEnergy(MapItemDefinition definition) => _mapClearDataManager.GetPartiallyClearedData(definition)?.SpentEnergy ?? 0;
}
