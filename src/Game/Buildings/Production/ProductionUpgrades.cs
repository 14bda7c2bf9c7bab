using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>The steps in which workshops improve. There is nothing special to ask of the player for them.</summary>
internal sealed class ProductionUpgrades : IUpgradeableBuildingManager
{
    [Inject] private readonly ProductionManager _productionManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    public ServiceState ServiceState => _productionManager.ServiceState;
    public bool IsReady() => _productionManager.IsReady();

    public MapItemType GetManagerMapItemType() => MapItemType.ProductionBuilding;
    public List<BuildingUpgradeInfo> GetUpgradeInfoList(MapItemDefinition mapItemDefinition) => InfoOf(mapItemDefinition.ItemSubType).UpgradeInfoList;
    public int GetStage(MapItemDefinition mapItemDefinition) => _productionManager.GetProductionModel(mapItemDefinition)?.Stage ?? 0;
    public int GetMaxStage(MapItemDefinition mapItemDefinition) => InfoOf(mapItemDefinition.ItemSubType).MaxStage;
    public int GetBuildingId(MapItemDefinition mapItemDefinition) => InfoOf(mapItemDefinition.ItemSubType).Id;
    public bool IsAnySpecialUpgradeRequirementMet(MapItemDefinition mapItemDefinition) => true;
    public string GetSpecialUpgradeRequirementNotMetTweenLocalKey(MapItemDefinition mapItemDefinition) => "tooltip.building.upgrade.missing.slot";

    public List<BuffInfo> GetAllBuffsOfCurrentStageOfBuilding() =>
    [
        .. _productionManager.Workshops.Where(model => _buildingInfoManager.IsProductionBuilding(model.ProductionBuildingType))
            .SelectMany(model => InfoOf(model.ProductionBuildingType).UpgradeInfoList.Take(model.Stage)).SelectMany(step => step.Buffs),
    ];

    public List<BuffInfo> GetLatestBuffOfBuilding(MapItemDefinition mapItemDefinition) =>
        GetUpgradeInfoList(mapItemDefinition).ElementAtOrDefault(GetStage(mapItemDefinition) - 1)?.Buffs ?? [];

    /// <summary>How many more recipes are made at the same time since the latest step.</summary>
    public int GetLatestExtraSlots(MapItemDefinition mapItemDefinition) => (int)GetLatestBuffOfBuilding(mapItemDefinition)
        .Where(buff => _buffManager.GetBuffType(buff.BuffName) == BuffType.ExtraSlot).Sum(buff => buff.Value);

    public int GetSuperProductUnlockLevel(MapItemDefinition mapItemDefinition, int resourceItemType)
    {
        const int levelAfterFirstStep = 2;
        var step = GetUpgradeInfoList(mapItemDefinition).FindIndex(step => step.Buffs.Exists(buff =>
            _buffManager.GetBuffType(buff.BuffName) == BuffType.UnlockSuperProduct && buff.BuffParameters.ResourceItem() == resourceItemType));
        return step < 0 ? -1 : step + levelAfterFirstStep;
    }

    public bool Upgrade(MapItemDefinition mapItemDefinition)
    {
        if (_productionManager.GetProductionModel(mapItemDefinition) is not { } model)
        {
            App.Log(LogKind.Error, $"Production model of item(Id:{mapItemDefinition.Id}, Subtype{mapItemDefinition.ItemSubType}) can not be found! Upgrade failed!");
            return false;
        }
        model.Stage++;
        ResetPartialProgressModel(mapItemDefinition); // whoever hears of the step must not take its price for that of the next one
        _productionManager.Save();
        return true;
    }

    public void ResetPartialProgressModel(MapItemDefinition mapItemDefinition)
    {
        if (_productionManager.GetProductionModel(mapItemDefinition) is { } model && NextStepOf(mapItemDefinition) is { } next)
            model.SetPartialProgressData(new(next.RequiredItems));
    }

    /// <summary>A step that comes for nothing gives back what the player handed over for it.</summary>
    public void RefundParts(MapItemDefinition mapItemDefinition)
    {
        var given = GetPartialProgressModel(mapItemDefinition)?.GivenExchanges.FindAll(part => part.Value > 0) ?? [];
        if (given.Count == 0) return;
        ResetPartialProgressModel(mapItemDefinition);
        _exchangeManagerWrapper.HandleConditionalExchange(given, LogConstants.PARTIAL_PROGRESS_REFUNDED, forceProcess: true);
    }

    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients)
    {
        _partialProgressManager.GivePartial(
            GetPartialProgressModel(mapItemDefinition), givenIngredients, LogConstants.RESTORATION_PARTIAL_COMPLETE, reasonItemId: 0);
        _productionManager.Save();
    }

    public PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition)
    {
        if (mapItemDefinition is null || _productionManager.GetProductionModel(mapItemDefinition) is not { } model) return null;
        if (NextStepOf(mapItemDefinition) is { } next) _partialProgressManager.CheckAndFixChangedRequirements(model.PartialProgressModel, next.RequiredItems);
        return model.PartialProgressModel;
    }

    private BuildingUpgradeInfo? NextStepOf(MapItemDefinition building) => GetUpgradeInfoList(building).ElementAtOrDefault(GetStage(building));
    private ProductionBuildingInfo InfoOf(string type) => _buildingInfoManager.GetProductionBuildingInfo(type);
}
