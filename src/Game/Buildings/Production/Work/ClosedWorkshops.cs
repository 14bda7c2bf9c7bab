using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>A workshop that can't be used any more gives out all that was begun there. The caller saves.</summary>
internal sealed class ClosedWorkshops
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _maps = null!;
    [Inject] private readonly ProductionTimers _timers = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly PartialProgressManager _payments = null!;
    [Inject] private readonly RewardGiver _rewards = null!;

    /// <summary>Content may ask for a higher level than when the work was begun.</summary>
    public void CloseProductionBuildingsLockedByLevel(IEnumerable<ProductionModel> models) => Close(
        models.Where(IsLocked), LogConstants.PROD_BUILDING_LVL_CHANGE_PAYOUT, LevelClosePayout.Title);

    /// <summary>Content may have taken a workshop off its island. What was handed over to improve it comes back, too.</summary>
    public void CloseLost(IEnumerable<ProductionModel> models)
    {
        var lost = models.Where(model => _maps.GetMapDataModel(model.MapIndex)?.Has(model.MapItemDefinitionId) == false).ToList();
        foreach (var parts in lost.Select(model => model.PartialProgressModel).OfType<PartialProgressModel>()) _payments.GiveBack(parts);
        Close(lost, LogConstants.PROD_BUILDING_LVL_CHANGE_PAYOUT, LevelClosePayout.Title);
    }

    /// <summary>Fog lies over it, and no way there can be opened.</summary>
    public void CloseUnderCloud(ProductionModel model) =>
        Close([model], LogConstants.PROD_BUILDING_UNDER_CLOUD_PAYOUT, "production.underCloud.reward.header");

    /// <summary>Nothing is made there any more, and nobody gets it.</summary>
    public void Empty(ProductionModel model)
    {
        foreach (var slot in model.Slots.Where(slot => slot.IsOccupied))
        {
            _timers.Delete(model, slot);
            slot.Reset();
        }
    }

    private bool IsLocked(ProductionModel model) =>
        _buildingInfoManager.IsProductionBuilding(model.ProductionBuildingType)
        && _buildingInfoManager.GetProductionBuildingInfo(model.ProductionBuildingType).UnlockLevel > _levelManager.GetLevel();

    private static IEnumerable<ExchangeData> GetCurrentProductions(ProductionModel model) => model.Slots.Where(slot => slot.IsOccupied)
        .Select(slot => new ExchangeData(ExchangeType.ResourceItem, slot.ResourceItemType, slot.ProductAmount));

    private void Close(IEnumerable<ProductionModel> models, int reason, string title)
    {
        var goods = new List<ExchangeData>();
        foreach (var model in models)
        {
            goods.AddRange(GetCurrentProductions(model));
            Empty(model);
        }
        _rewards.Give(ExchangeDataCombiner.GetCombinedListForSameExchanges(goods), reason, title);
    }
}
